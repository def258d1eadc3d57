// What the server wants a player to see after his login: plates, one after another, as soon as he is at home
// and no tutorial runs. The one kind so far is the calendar on which he signs in every day.
#pragma once

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey LoginPlate{"loginPlate"};
}  // namespace club::stored

namespace club::login {

void openSignPlate(const Value& calendar);  // unless today is signed, or he has opened something

}  // namespace club::login
