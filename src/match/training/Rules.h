// The rules of a drill, and the conditions for its two grades. The drill begins when the player closes the
// rules.
#pragma once

#include "tessel/Screen.h"

namespace club::training {

inline constexpr Dialog<void(int kind)> DrillRules{"ui/controllers/training/TrainRulesCtrl"};

}  // namespace club::training
