// Dialogs about the terms of use and the player's account
#pragma once

#include "tessel/Screen.h"

namespace club::support {

inline constexpr Dialog<void(Value account)> SupportBoard{"ui/controllers/login/SupportBoardCtrl"};
// Returns whether the player accepts the terms of use.
inline constexpr Dialog<bool()> RuleBoard{"ui/controllers/login/RuleBoardCtrl"};

}  // namespace club::support
