#include "game/looks/Crowd.h"

#include "game/looks/QualitySetting.h"
#include "host/Prop.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

const std::string models = "Assets/MorvaneRes/Game/Models/Stadium/";
constexpr const char* sectors[] = {"A1", "A2", "B", "C1", "C2", "D"};
constexpr int tiers = 3;

struct Frames {
  int from, to;
  double speed = 6;
};

struct Detail {
  std::string level;
  Frames rise, jump, cheer, calm;

  static const Detail& selected() {
    static const Detail high{"HighLevel", {5, 5, 0}, {6, 6, 0}, {7, 16}, {1, 4}},
        low{"LowLevel", {4, 4, 0}, {5, 5, 0}, {5, 8}, {1, 3}};
    return getQualityLevel() == PerformanceLevel::High ? high : low;
  }
};

void play(const std::array<Value, 2>& materials, Frames frames) {
  for (const Value& material : materials) {
    material.set("_StartFrame", frames.from);
    material.set("_EndFrame", frames.to);
    material.set("_Speed", frames.speed);
  }
}

Value materialOf(const std::string& side, const std::string& density, const Value& look,
                 const char* thirdColor) {
  const std::string level = Detail::selected().level;
  return {{"template", models + "Materials/Spectators" + level + "/Spectators" + side + density + ".mat"},
          {"_FirstColor", look["firstColor"]},
          {"_SecondColor", look["secondColor"]},
          {"_ThirdColor", thirdColor},
          {"_MaskTex",
           models + "Textures/Spectators/" + level + '/' + density + '/' + look["maskTex"].text() + ".png"}};
}

}  // namespace

Crowd::Crowd(Owner& owner, const char* side, const Value& look)
    : owner_(owner),
      materials_{materialOf(side, "Dense", look, "0.075,0.067,0.259,1"),
                 materialOf(side, "Sparse", look, "0.439,0.365,0.051,1")} {}

void Crowd::cheer() {
  if (std::exchange(isCheering_, true)) return;
  standUpAnimation_ = owner_.run([this]() -> Task<> {
    constexpr double step = 1.0 / 6;
    const Detail& detail = Detail::selected();
    for (const Frames& frames : {detail.rise, detail.jump, detail.cheer}) {
      co_await seconds(step);
      play(materials_, frames);
    }
  });
}

void Crowd::calm() {
  if (!std::exchange(isCheering_, false)) return;
  standUpAnimation_.stop();
  play(materials_, Detail::selected().calm);
}

void fillStands(Node& stadium, const std::function<const Crowd&(std::string_view sector)>& crowdOf) {
  for (int tier = 1; tier <= tiers; ++tier)
    for (const char* sector : sectors)
      addPart<Prop>(stadium, std::to_string(tier) + '_' + sector)->material =
          crowdOf(sector).materialForTier(tier);
}

}  // namespace club
