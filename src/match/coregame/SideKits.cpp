#include "match/coregame/SideKits.h"

#include <string>
#include <vector>

#include "core/Tables.h"
#include "game/club/KitTextures.h"
#include "rules/MatchConstants.h"

namespace club::match {
namespace {

Value presetShirt(const Value& team) {
  const auto shirtType = static_cast<MatchUseShirtType>(team["useShirtType"].toint());
  const Value club = tables()["SpecificTeamData"][team["specificTeam"]];
  if (!club.isRecord() || shirtType == MatchUseShirtType::BACKUP) return {};
  const std::string picture =
      club[shirtType == MatchUseShirtType::AWAY ? "awayPicture" : "homePicture"].text();
  return "Assets/MorvaneRes/Game/ClothMaker/SpecificCloth/" + picture + ".jpg";
}

}  // namespace

Task<Value> drawNamesAndNumbers(Value team) {
  std::vector<NameAndNumber> squad;
  for (const Value& athlete : team["athletes"].items())
    squad.push_back({athlete["kitName"].text(), athlete["number"]});
  const bool isNameBelow = team["nameNumType"] == static_cast<int>(NameNumType::NameBottom);
  co_return co_await generateNameAndNumberTexture(
      isNameBelow ? NameNumType::NameBottom : NameNumType::NameTop, std::move(squad));
}

Task<PrintedKit> drawKit(Value team, Value nameNumTexture, bool isForGoalkeeper) {
  const Value kit = team[isForGoalkeeper ? "currentUseGKShirt" : "currentUseShirt"].clone();
  kit.set("logo", team["logo"]);
  Value shirt = isForGoalkeeper ? Value() : presetShirt(team);
  if (shirt.isAbsent()) shirt = co_await generateBaseTexture(kit);
  co_return PrintedKit{.shirt = shirt,
                       .nameNumTexture = nameNumTexture,
                       .backNumColor = kit["backNumColor"],
                       .trouNumColor = kit["trouNumColor"],
                       .printingStyle = team["printingStyle"].text()};
}

}  // namespace club::match
