// Loads the whole account. Each model reads its part of the reply to the `player` request.
#pragma once

#include "libs/Value.h"

namespace club {

void loadAccount(const Value& player);

}  // namespace club
