#include "match/coregame/stadium/Spectators.h"

#include <algorithm>

#include "game/looks/QualitySetting.h"
#include "game/match/MatchInfoModel.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

const std::string stadium = "Assets/MorvaneRes/Game/Models/Stadium/";

struct Sector {
  const char* name;
  Spectators::Side usual, split;  // visitors may get more than their corner
};
constexpr Sector sectors[] = {
    {"A1", Spectators::Home, Spectators::Home}, {"A2", Spectators::Home, Spectators::Away},
    {"B", Spectators::Away, Spectators::Away},  {"C1", Spectators::Home, Spectators::Away},
    {"C2", Spectators::Home, Spectators::Home}, {"D", Spectators::Home, Spectators::Home}};
constexpr int tiers = 3;

struct Frames {  // of the drawn crowd
  int from, to;
  double speed = 6;
};

void play(const std::array<Value, 2>& materials, Frames frames) {
  for (const Value& material : materials) {
    material.set("_StartFrame", frames.from);
    material.set("_EndFrame", frames.to);
    material.set("_Speed", frames.speed);
  }
}

}  // namespace

struct Spectators::Detail {
  std::string level;  // in the names of folders
  Frames rise, jump, cheer, calm;

  static const Detail& wanted() {
    static const Detail high{"HighLevel", {5, 5, 0}, {6, 6, 0}, {7, 16}, {1, 4}},
        low{"LowLevel", {4, 4, 0}, {5, 5, 0}, {5, 8}, {1, 3}};
    return getQualityLevel() == DeviceLevel::High ? high : low;
  }
};

Spectators::Spectators(const MatchInfoModel& info, const playback::LiveMatch& live)
    : live_(live),
      isDemoMatch_(info.isDemoMatch),
      detail_(Detail::wanted()),
      crowds_{dressed("Home", info.getPlayerTeamData()["spectators"]),
              dressed("Away", info.getOpponentTeamData()["spectators"])} {
  fillStands(info.getBaseInfo()["spectatorsType"].num() == 2);
}

Spectators::Crowd Spectators::dressed(const char* name, const Value& look) const {
  const std::string& level = detail_.level;
  const auto material = [&](const std::string& density, const char* thirdColor) -> Value {
    return {{"template", stadium + "Materials/Spectators" + level + "/Spectators" + name + density + ".mat"},
            {"_FirstColor", look["firstColor"]},
            {"_SecondColor", look["secondColor"]},
            {"_ThirdColor", thirdColor},
            {"_MaskTex", stadium + "Textures/Spectators/" + level + '/' + density + '/' +
                             look["maskTex"].text() + ".png"}};
  };
  return {.materials = {material("Dense", "0.075,0.067,0.259,1"), material("Sparse", "0.439,0.365,0.051,1")}};
}

// All who wear the same material move together.
void Spectators::fillStands(bool isSplit) {
  for (int tier = 1; tier <= tiers; ++tier)
    for (const Sector& sector : sectors) {
      const Crowd& crowd = crowds_[isSplit ? sector.split : sector.usual];
      addPart<Prop>(*this, std::to_string(tier) + '_' + sector.name)->material =
          crowd.materials[tier == 1 ? 0 : 1];
    }
}

// ---- Cheers ----

void Spectators::awake() {
  for (Crowd& crowd : crowds_) cheer(crowd);
}

void Spectators::onShootBallFlyEnd(playback::ShootResult result) {
  if (result == playback::ShootResult::Goal && !isDemoMatch_) onGoal(live_.shooter.isOwn() ? Home : Away);
}

void Spectators::onGoal(Side side) {
  cheer(crowds_[side]);
  calm(crowds_[side == Home ? Away : Home]);
}

void Spectators::cheer(Crowd& crowd) {
  if (std::exchange(crowd.isCheering, true)) return;
  crowd.rising = run([this, &crowd]() -> Task<> {
    constexpr double step = 1.0 / 6;
    co_await seconds(step);
    play(crowd.materials, detail_.rise);
    co_await seconds(step);
    play(crowd.materials, detail_.jump);
    co_await seconds(step);
    play(crowd.materials, detail_.cheer);
  });
}

void Spectators::calm(Crowd& crowd) const {
  if (!std::exchange(crowd.isCheering, false)) return;
  crowd.rising.stop();
  play(crowd.materials, detail_.calm);
}

}  // namespace club::match
