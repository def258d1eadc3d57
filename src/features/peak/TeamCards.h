// The three teams of the final duel. The player can change their order, or hide teams from other managers.
#pragma once

#include <array>

#include "features/peak/Peak.h"
#include "game/card/CardFace.h"
#include "host/Controls.h"
#include "rules/GameRules.h"
#include "tessel/View.h"
#include "tessel/control/addPart.h"

namespace club::peak {

enum class Editing { Nothing, Order, Hiding };

struct TeamCard : View {
  int team = 0;

  Ui<Text> formation{this, "formation"};
  Ui<CircleCardItem> captain{this, "captain"};
  Ui<Node> empty{this, "empty"}, hidden{this, "hidden"};
  Ui<VmButton> btnMatchSettings{this, "btnSetHome"}, btnFormation{this, "btnFormation"}, btnUp{this, "btnUp"},
      btnDown{this, "btnDown"};
  Ui<Toggle> hides{this, "hides"};

  void initView(int newTeam, const Value& lineUp, bool isShown);
  void showEditButtons(Editing editing);
};

class TeamCards : public View {
 public:
  TeamCards();
  void initView(const Teams& ownTeams);
  void showEditButtons(Editing editing);

  std::array<int, teamCount> teamOrder() const;       // the match that each team plays: 1, 2 or 3
  std::array<int, teamCount> teamVisibility() const;  // 0 for hidden teams, 1 for visible teams

 private:
  Parts<TeamCard> cards_ = addParts<TeamCard>(*this, "t", teamCount);  // in playing order
  std::array<Vec2, teamCount> positions_;
  TaskHandle animation_;

  void move(const TeamCard& card, int step);
  void putInOrder();
  Task<> glide(size_t index, size_t otherIndex);
};

}  // namespace club::peak
