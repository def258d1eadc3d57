#include "match/training/Footballers.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/club/Kit.h"
#include "game/match/KitChoice.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Host.h"
#include "match/coregame/SideKits.h"
#include "playback/Ground.h"
#include "rules/MatchConstants.h"

namespace club::training {
namespace {

constexpr const char* defaultModel = "MVantrell";

Value athleteFrom(const CardModel& card) {
  const Value model = card.exists() ? card.getModelID() : Value(defaultModel);
  return {{"modelID", model},
          {"kitName", tables()["CardModel"][model]["kitName"]},
          {"number", card.row["numberPreference"][0]}};
}

Value squadWith(const CardModel& trainee) {
  const Value squad = Value::list(), traineeRecord = athleteFrom(trainee);
  for (const auto& [position, pcid] : PlayerTeamsModel().getCurrentTeam()["init"].entries()) {
    const CardModel starter = CardModel::owned(pcid);
    if (starter.exists() && starter.getModelID() != traineeRecord["modelID"])
      squad.push(athleteFrom(starter));
  }
  squad.push(traineeRecord);
  return squad;
}

Value sideWearing(match::MatchUseShirtType shirtType, const Value& squad) {
  const PlayerInfoModel playerInfo;
  const Value side = {{"athletes", squad},
                      {"logo", playerInfo.getTeamLogo()},
                      {"useShirtType", static_cast<int>(shirtType)},
                      {"specificTeam", playerInfo.getSpecialKit()},
                      {"homeShirt", playerInfo.getTeamUniform(UniformType::Home)},
                      {"awayShirt", playerInfo.getTeamUniform(UniformType::Away)},
                      {"currentUseGKShirt", playerInfo.getTeamUniform(UniformType::HomeGk)}};
  match::setSpecificTeamShirt(side, playerInfo.getSpecialKit());
  side.set("currentUseShirt", side[shirtType == match::MatchUseShirtType::AWAY ? "awayShirt" : "homeShirt"]);
  return side;
}

}  // namespace

void Footballer::play(const std::string& name, double duration) {
  clip = name;
  clipTimer_ = run([this, duration]() -> Task<> {
    co_await seconds(duration);
    clip = idle;
  });
}

void Footballer::standAt(Vec3 position, Vec3 target) {
  clipTimer_.stop();
  clip = idle;
  worldPosition = position;
  yaw = playback::yawToward(target - position);
}

void DrillKits::prepare(Owner& scene, const Value& trainee) {
  squad_ = squadWith(CardModel::owned(trainee));
  scene.run(draw());
}

Task<> DrillKits::draw() {
  const Value home = sideWearing(match::MatchUseShirtType::HOME, squad_),
              away = sideWearing(match::MatchUseShirtType::AWAY, squad_);
  const Value nameNum = co_await match::drawNamesAndNumbers(home);
  kits_[static_cast<int>(KitKind::Home)].give(co_await match::drawKit(home, nameNum, false));
  kits_[static_cast<int>(KitKind::Away)].give(co_await match::drawKit(away, nameNum, false));
  kits_[static_cast<int>(KitKind::Goalkeeper)].give(co_await match::drawKit(home, nameNum, true));
}

void DrillKits::dress(Footballer& footballer, Role role, KitKind kit) {
  const int traineeIndex = static_cast<int>(squad_.size());
  const int index =
      role == Role::Trainee ? traineeIndex : host().random.integer(1, std::max(1, traineeIndex - 1));
  replaceMesh(footballer, createPlayerData(squad_[index - 1]["modelID"].text()), Detail::Full);
  footballer.run([&footballer, index, deferredKit = kits_[static_cast<int>(kit)]]() -> Task<> {
    PrintedKit parts = co_await deferredKit;
    parts.place = index;
    replaceKit(footballer, parts);
  });
}

}  // namespace club::training
