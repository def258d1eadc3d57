// Opens dialogs on the home screen after login. The server selects them. So far, the sign-in calendar is the
// only one.
#pragma once

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey LoginDialogs{"loginPlate"};
}  // namespace club::stored

namespace club::login {

void offerSignInCalendar(const Value& calendar);

}  // namespace club::login
