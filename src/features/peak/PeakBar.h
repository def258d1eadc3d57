#pragma once

#include "core/Scope.h"
#include "tessel/View.h"

namespace club::peak {

class PeakBar : public View {
 public:
  PeakBar();
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> txtPeakPoints{this, "txtPp"}, txtDiamond{this, "txtDiamond"};
  Ui<VmButton> btnDiamond{this, "btnDiamond"};
  Ui<Animator> received{this, "anim", Clips{{"Receive", 1}}};

 private:
  Scope listeners_{this};
  void showBalances();
};

}  // namespace club::peak
