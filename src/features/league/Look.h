// Parts that several league screens share: the pyramid of levels, prizes, clubs, colours and music
#pragma once

#include "features/league/League.h"
#include "game/club/CrestView.h"
#include "host/ClarifiedText.h"
#include "tessel/View.h"

namespace club::league {

struct Pyramid : View {
  void initView(int level);

 private:
  Ui<Text> levelTitle{this, "levelTitle"};
  Ui<Image> effect{this, "effect"};
  Ui<Node> point{this, "point"}, connectLine{this, "connectLine"};
};

struct PrizeBar : View {
  void initView(int index, double prize, bool isOurs);

 private:
  Ui<ClarifiedText> rank{this, "rank"};
  Ui<Text> reward{this, "reward"};
  Ui<Node> lightGroup{this, "lightGroup"};
};
void showPrizes(Node& parent, int ownPosition = -1);

struct ClubLabel : View {
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  void initView(const Value& id);
};

Color nameColor(bool isOurs);
Color rowColor(size_t index);
void playLeagueMusic(Node& owner);

}  // namespace club::league
