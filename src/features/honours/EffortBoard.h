// The ranking of managers by their honours
#pragma once

#include "tessel/Screen.h"

namespace club::honours {

inline constexpr Dialog<void()> EffortBoard{"ui/controllers/honorPalace/EffortBoardCtrl"};

}  // namespace club::honours
