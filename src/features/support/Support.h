// Terms, and help from the publisher.
#pragma once

#include "tessel/Screen.h"

namespace club::support {

inline constexpr Dialog<void(Value account)> SupportBoard{"ui/controllers/login/SupportBoardCtrl"};
inline constexpr Dialog<bool()> RuleBoard{"ui/controllers/login/RuleBoardCtrl"};  // whether he agrees

}  // namespace club::support
