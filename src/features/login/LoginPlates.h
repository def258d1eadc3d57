// Dialogs that the server requests on the home screen after login. So far, the only one is the sign-in
// calendar.
#pragma once

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey LoginDialogs{"loginPlate"};
}  // namespace club::stored

namespace club::login {

void offerSignInCalendar(const Value& calendar);

}  // namespace club::login
