// The three teams of the final duel. The player can change their order, or hide teams from other managers.
#pragma once

#include <array>

#include "core/GameRules.h"
#include "features/peak/Peak.h"
#include "game/card/CardFace.h"
#include "host/Controls.h"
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

  void initView(int itsTeam, const Value& lineUp, bool isShown);
  void showEditButtons(Editing editing);
};

class TeamCards : public View {
 public:
  TeamCards();
  void initView(const Teams& own);
  void showEditButtons(Editing editing);

  // `places` is each team's place in the playing order. `teamVisibility` is 0 for teams that are hidden from
  // other managers, and 1 for the rest.
  std::array<int, teams> places() const;
  std::array<int, teams> teamVisibility() const;

 private:
  Parts<TeamCard> cards_ = addParts<TeamCard>(*this, "t", teams);  // in playing order
  std::array<Vec2, teams> positions_;
  TaskHandle animation_;

  void move(const TeamCard& card, int way);
  Task<> glide(size_t index, size_t other);
};

}  // namespace club::peak
