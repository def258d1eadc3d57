// Dialogs that the server wants to show on the home screen after the login. So far, the only kind is the
// sign-in calendar.
#pragma once

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey LoginDialogs{"loginPlate"};
}  // namespace club::stored

namespace club::login {

// Does nothing if the player has signed in today or has opened another dialog
void openSignInCalendar(const Value& calendar);

}  // namespace club::login
