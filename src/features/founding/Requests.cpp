#include "features/founding/Requests.h"

namespace club::founding {
namespace {

// The server has its own names for the parts of a crest.
Value serverFields(const Value& logo) {
  if (!logo.isRecord()) return logo;
  return {{"figureId", logo["iconId"]},
          {"boardId", logo["boardId"]},
          {"frameId", logo["borderId"]},
          {"ribbonId", logo["ribbonId"]},
          {"colorId", logo["colorId"]}};
}

Value serverFields(const Kits& kits) {
  const Value shirt = {{"homeShirt", kits.home},     {"awayShirt", kits.away}, {"homeGkShirt", kits.homeGk},
                       {"awayGkShirt", kits.awayGk}, {"small", kits.small},    {"gkSmall", kits.gkSmall}};
  return {{"shirt", shirt}, {"spectators", kits.spectators}};
}

}  // namespace

Request setTeamLogo(const Value& logo) { return Endpoint{"player/teamlogo", "logo"}(serverFields(logo)); }
Request changeTeamLogo(const Value& logo) {
  return Endpoint{"player/changeLogo", "logo"}(serverFields(logo));
}

Request setTeamUniform(const Kits& kits) { return {"player/teamuniform", serverFields(kits)}; }

Request changeTeamUniform(const Kits& kits) {
  for (const Value& kit : {kits.home, kits.away, kits.homeGk, kits.awayGk})
    if (kit.isRecord()) kit.take("logo");
  return {"player/changeShirt", serverFields(kits)};
}

}  // namespace club::founding
