// On the home's button to the grounds: whether something is being built there, and for how long, or could be.
#pragma once

#include "tessel/View.h"

namespace club::home {

class GroundsState : public View {
 public:
  GroundsState() { showOnly(*courtNormal); }
  Task<> follow();  // while the home shows

 private:
  Ui<Node> courtNormal{this, "courtNormal"}, courtBuilding{this, "courtBuilding"},
      courtCanUp{this, "courtCanUp"};
  Ui<Text> courtTime{courtBuilding, "courtTime"};

  void showOnly(const Node& state);
};

}  // namespace club::home
