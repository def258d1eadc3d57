// The dialog with the rules of a drill
#pragma once

#include "tessel/Screen.h"

namespace club::training {

inline constexpr Dialog<void(int kind)> DrillRules{"ui/controllers/training/TrainRulesCtrl"};

}  // namespace club::training
