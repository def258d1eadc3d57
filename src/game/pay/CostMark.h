// What a match or a rush costs, on the button that begins it.
//
//   Ui<CostMark> matchCost{btnSweep, "matchCost"};
//   matchCost->initView({.energy = 10, .tickets = 1});
#pragma once

#include "game/pay/Affordable.h"
#include "game/pay/Price.h"
#include "host/Graphics.h"
#include "tessel/View.h"

namespace club {

struct CostMark : View {
  Ui<Price> energy{this, "energy", "sp"}, tickets{this, "tickets", ""};
  void initView(const MatchCost& cost);
};

}  // namespace club
