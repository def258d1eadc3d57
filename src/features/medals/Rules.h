#pragma once

#include "tessel/Screen.h"

namespace club::medals {

inline constexpr Scene<void()> MedalRules{"ui/controllers/medal/MedalRuleCtrl"};

}  // namespace club::medals
