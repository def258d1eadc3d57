#include "match/training/Footballers.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/club/Kit.h"
#include "game/match/KitChoice.h"
#include "game/match/MatchConstants.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Host.h"
#include "match/coregame/SideKits.h"
#include "playback/Ground.h"

namespace club::training {
namespace {

constexpr const char* anybody = "MVantrell";

Value athleteFrom(const CardModel& card) {
  const Value model = card.exists() ? card.getModelID() : Value(anybody);
  return {{"modelID", model},
          {"kitName", tables()["CardModel"][model]["kitName"]},
          {"number", card.row["numberPreference"][0]}};
}

Value squadWith(const CardModel& trainee) {
  const Value squad = Value::list(), last = athleteFrom(trainee);
  for (const Value& pcid : PlayerTeamsModel().getCurrentTeam()["init"].items()) {
    const CardModel starter = CardModel::own(pcid);
    if (starter.exists() && starter.getModelID() != last["modelID"]) squad.push(athleteFrom(starter));
  }
  squad.push(last);
  return squad;
}

Value sideIn(match::MatchUseShirtType worn, const Value& squad) {
  const PlayerInfoModel me;
  const Value side = {{"athletes", squad},
                      {"logo", me.getTeamLogo()},
                      {"useShirtType", static_cast<int>(worn)},
                      {"specificTeam", me.getSpecificTeam()},
                      {"homeShirt", me.getTeamUniform(UniformType::Home)},
                      {"awayShirt", me.getTeamUniform(UniformType::Away)},
                      {"currentUseGKShirt", me.getTeamUniform(UniformType::HomeGk)}};
  match::setSpecificTeamShirt(side, me.getSpecificTeam());
  side.set("currentUseShirt", side[worn == match::MatchUseShirtType::AWAY ? "awayShirt" : "homeShirt"]);
  return side;
}

}  // namespace

void Footballer::play(const std::string& name, double duration) {
  clip = name;
  clipAnimation_ = run([this, duration]() -> Task<> {
    co_await seconds(duration);
    clip = idle;
  });
}

void Footballer::standAt(Vec3 at, Vec3 facing) {
  clipAnimation_.stop();
  clip = idle;
  place = at;
  yaw = playback::yawToward(facing - at);
}

void DrillKits::open(Owner& scene, const Value& trainee) {
  squad_ = squadWith(CardModel::own(trainee));
  scene.run(draw());
}

Task<> DrillKits::draw() {
  const Value home = sideIn(match::MatchUseShirtType::HOME, squad_),
              away = sideIn(match::MatchUseShirtType::AWAY, squad_);
  const Value nameNum = co_await match::drawShirtNames(home);
  kits_[static_cast<int>(Worn::Home)].give(co_await match::drawKit(home, nameNum, false));
  kits_[static_cast<int>(Worn::Away)].give(co_await match::drawKit(away, nameNum, false));
  kits_[static_cast<int>(Worn::Goalkeeper)].give(co_await match::drawKit(home, nameNum, true));
}

void DrillKits::dress(Footballer& footballer, Who who, Worn kit) {
  const int last = static_cast<int>(squad_.size());
  const int index = who == Who::Trainee ? last : host().random.integer(1, std::max(1, last - 1));
  replaceMesh(footballer, createPlayerData(squad_[index - 1]["modelID"].text()), Detail::Full);
  footballer.run([&footballer, index, drawn = kits_[static_cast<int>(kit)]]() -> Task<> {
    KitParts parts = co_await drawn;
    parts.place = index;
    replaceKitNew(footballer, parts);
  });
}

}  // namespace club::training
