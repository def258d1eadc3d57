// What several of the league's pages show: the pyramid of its levels, what each final place earns, clubs and
// rows in tables.
#pragma once

#include "features/league/League.h"
#include "game/club/CrestView.h"
#include "tessel/View.h"

namespace club::league {

struct Pyramid : View {
  void initView(int level);

 private:
  Ui<Text> levelTitle{this, "levelTitle"};
  Ui<Image> effect{this, "effect"};
  Ui<Node> point{this, "point"}, connectLine{this, "connectLine"};  // from the level's place to its title
};

struct PrizeBar : View {
  void initView(int index, double prize, bool isOwn);

 private:
  Ui<Text> rank{this, "rank"}, reward{this, "reward"};
  Ui<Node> lightGroup{this, "lightGroup"};
};
// For each final place, the club's own one marked
void showPrizes(Node& parent, int ownPlace = -1);

struct ClubLabel : View {
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  void initView(const Value& id);
};

Color nameColor(bool isOwn);        // of a club in a table
Color rowColor(size_t index);       // every other row is darker
void showLeagueMusic(Node& owner);  // plays while this stands on the screen

}  // namespace club::league
