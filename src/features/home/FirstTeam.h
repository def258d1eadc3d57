// The player's current team on the home screen's pitch
#pragma once

#include "game/card/PowerCounter.h"
#include "tessel/View.h"

namespace club::home {

class FirstTeam : public View {
 public:
  void showTeam();

 private:
  Ui<Node> startersArea{this, "startersArea", Size{900, 500}};
  Ui<PowerCounter> power{this, "powerParent", 7};
};

}  // namespace club::home
