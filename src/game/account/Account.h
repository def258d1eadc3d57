// The whole account. Each model takes its own part of the reply to `player`.
#pragma once

#include "libs/Value.h"

namespace club {

// Updates the account as if `player` were the reply to a `player` request.
void loadAccount(const Value& player);

}  // namespace club
