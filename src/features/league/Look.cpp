#include "features/league/Look.h"

#include <cmath>
#include <numbers>

#include "core/Format.h"
#include "core/Lang.h"
#include "tessel/Audio.h"
#include "tessel/control/MusicManager.h"
#include "tessel/control/addPart.h"

namespace club::league {
namespace {

const std::string folder = "Assets/MorvaneRes/Game/UI/Scene/League/";
constexpr const char* music = "Assets/MorvaneRes/Game/Audio/UI/League/LeagueBgm.wav";
constexpr double musicVolume = 0.4;

constexpr Vec2 firstLevelPosition{-150, -180}, levelStep{15, 36}, titlePosition{180, 60};

struct LeagueMusic : View {
  void start() override {
    const auto player = audio().getPlayer();
    player->playAudio(music, musicVolume);
    player->loop = true;
  }
  void onDestroy() override {
    MusicManager::stop();
    MusicManager::play();  // the music of the next screen
  }
};

}  // namespace

void Pyramid::initView(int level) {
  levelTitle->set(trans("league_leagueLevel", level));
  effect->material = {{"path", folder + "Material/EffectPyr" + std::to_string(level) + "side.mat"}};
  point->position = {firstLevelPosition.x + (level - 1) * levelStep.x,
                     firstLevelPosition.y + (level - 1) * levelStep.y};
  // The line connects the level's point with the title.
  const Vec2 toTitle{titlePosition.x - point->position.x, titlePosition.y - point->position.y};
  connectLine->position = {point->position.x + toTitle.x / 2, point->position.y + toTitle.y / 2};
  connectLine->size.x = std::hypot(toTitle.x, toTitle.y);
  connectLine->rotation = std::atan2(toTitle.y, toTitle.x) * 180 / std::numbers::pi;
}

void PrizeBar::initView(int index, double prize, bool isOurs) {
  rank->set(trans("league_rank", index + 1), std::to_string(index + 1));
  reward->set(formatNumWithUnit(prize));
  lightGroup->show(isOurs);
}

void showPrizes(Node& parent, int ownPosition) {
  parent.clearChildren();
  int index = 0;
  for (const double prize : League().prizes()) {
    addPart<PrizeBar>(parent, "bar" + std::to_string(index + 1))
        ->initView(index, prize, index == ownPosition);
    ++index;
  }
}

void ClubLabel::initView(const Value& id) {
  const LeagueClub club = findClub(id);
  logo->initView(club.crest);
  name->setUserText(club.name);
  name->color = nameColor(club.isOurs);
}

Color nameColor(bool isOurs) { return isOurs ? Color{0.98, 0.92, 0.275, 1} : Color{0.992, 0.965, 0.855, 1}; }
Color rowColor(size_t index) { return index % 2 == 0 ? Color{0.02, 0.055, 0.086, 0.7} : Color{0, 0, 0, 0}; }

void playLeagueMusic(Node& owner) { addPart<LeagueMusic>(owner, "music"); }

}  // namespace club::league
