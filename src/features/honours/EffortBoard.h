#pragma once

#include "tessel/Screen.h"

namespace club::honours {

inline constexpr Dialog<void()> EffortBoard{"ui/controllers/honorPalace/EffortBoardCtrl"};

}  // namespace club::honours
