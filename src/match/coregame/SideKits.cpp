#include "match/coregame/SideKits.h"

#include <string>
#include <vector>

#include "core/Tables.h"
#include "game/club/KitTextures.h"
#include "game/match/MatchConstants.h"

namespace club::match {
namespace {

Value presetShirt(const Value& side) {
  const auto shirtType = static_cast<MatchUseShirtType>(side["useShirtType"].toint());
  const Value club = tables()["SpecificTeamData"][side["specificTeam"]];
  if (!club.isRecord() || shirtType == MatchUseShirtType::BACKUP) return {};
  const std::string picture =
      club[shirtType == MatchUseShirtType::AWAY ? "awayPicture" : "homePicture"].text();
  return "Assets/MorvaneRes/Game/ClothMaker/SpecificCloth/" + picture + ".jpg";
}

}  // namespace

Task<Value> drawShirtNames(Value side) {
  std::vector<NameAndNumber> squad;
  for (const Value& athlete : side["athletes"].items())
    squad.push_back({athlete["kitName"].text(), athlete["number"]});
  const bool isNameBelow = side["nameNumType"] == static_cast<int>(NameNumType::NameBottom);
  co_return co_await generateNameNumTexture(isNameBelow ? NameNumType::NameBottom : NameNumType::NameTop,
                                            std::move(squad));
}

Task<KitParts> drawKit(Value side, Value nameNum, bool isForGoalkeeper) {
  const Value kit = side[isForGoalkeeper ? "currentUseGKShirt" : "currentUseShirt"].clone();
  kit.set("logo", side["logo"]);
  Value shirt = isForGoalkeeper ? Value() : presetShirt(side);
  if (shirt.isAbsent()) shirt = co_await generateBaseTexture(kit);
  co_return KitParts{.shirt = shirt,
                     .nameNumTexture = nameNum,
                     .backNumColor = kit["backNumColor"],
                     .trouNumColor = kit["trouNumColor"],
                     .printingStyle = side["printingStyle"].text()};
}

}  // namespace club::match
