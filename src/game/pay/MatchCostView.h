// Shows the cost of a match or a sweep on a button, and whether the player can afford it.
//
//   Ui<MatchCostView> matchCost{btnSweep, "matchCost"};
//   matchCost->initView({.energy = 10, .tickets = 1});
#pragma once

#include "core/Scope.h"
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "tessel/View.h"

namespace club {

class MatchCostView : public View {
 public:
  MatchCostView();
  void initView(const MatchCost& cost);

 private:
  Ui<Price> energy{this, "energy", "sp"}, tickets{this, "tickets", Price::ticket};
  Ui<TerminalLabel> needsEnergy{this, "(not enough energy)"}, needsTickets{this, "(not enough tickets)"};
  MatchCost cost_;
  Scope listeners_{this};

  void compare();
};

}  // namespace club
