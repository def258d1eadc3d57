// Opens the dialogs that the server wants to show on the home screen, such as the sign-in calendar.
#pragma once

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey LoginDialogs{"loginPlate"};
}  // namespace club::stored

namespace club::login {

// Opens the calendar now, unless the player has already signed in.
void offerSignInCalendar(const Value& calendar);

}  // namespace club::login
