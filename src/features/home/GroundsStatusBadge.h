// Shows on the home screen whether a building is under construction or can be upgraded.
#pragma once

#include "tessel/View.h"

namespace club::home {

class GroundsStatusBadge : public View {
 public:
  GroundsStatusBadge() { showOnly(*courtNormal); }
  Task<> showStatus();  // run this task while the home screen is visible

 private:
  Ui<Node> courtNormal{this, "courtNormal"}, courtBuilding{this, "courtBuilding"},
      courtCanUp{this, "courtCanUp"};
  Ui<Text> courtTime{courtBuilding, "courtTime"};

  void showOnly(const Node& state);
};

}  // namespace club::home
