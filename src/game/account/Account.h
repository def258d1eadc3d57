// Updates the client as if the server had sent `account` in reply to the request "player".
#pragma once

#include "libs/Value.h"

namespace club {

void applyAccount(const Value& account);

}  // namespace club
