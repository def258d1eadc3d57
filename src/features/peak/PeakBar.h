// The bar at the top of the pages for the final duel and badges, with the player's peak points and diamonds
#pragma once

#include "core/Scope.h"
#include "tessel/View.h"

namespace club::peak {

class PeakBar : public View {
 public:
  PeakBar();
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<VmButton> btnDiamond{this, "btnDiamond"};
  Ui<Text> txtPeakPoints{this, "txtPp"}, txtDiamond{btnDiamond, "txtDiamond"};
  Ui<Animator> received{this, "anim", Clips{{"Receive", 1}}};

 private:
  Scope listeners_{this};
  void showBalances();
};

}  // namespace club::peak
