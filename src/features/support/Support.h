// Terms, and help from the publisher.
#pragma once

#include "tessel/Screen.h"

namespace club {

inline constexpr Screen<> SupportMail{"ui/controllers/contactQXT/contactQXTCtrl"};
inline constexpr Screen<Value> SupportBoard{"ui/controllers/login/SupportBoardCtrl"};  // the account's id
inline constexpr Screen<> RuleBoard{"ui/controllers/login/RuleBoardCtrl"};  // answers true once he agrees

}  // namespace club
