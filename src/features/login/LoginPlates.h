// Dialogs that the server wants to show after the login. They open one after another on the home screen, but
// not during a tutorial. The only kind so far is the calendar of the daily sign-in.
#pragma once

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey LoginDialogs{"loginPlate"};
}  // namespace club::stored

namespace club::login {

// Does nothing if the player has signed in today or has opened another dialog
void openSignInCalendar(const Value& calendar);

}  // namespace club::login
