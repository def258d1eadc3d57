// What a drill is about, and what is asked for its two grades. The drill begins when the player closes it.
#pragma once

#include "tessel/Screen.h"

namespace club::training {

inline constexpr Dialog<void(int kind)> DrillRules{"ui/controllers/training/TrainRulesCtrl"};

}  // namespace club::training
