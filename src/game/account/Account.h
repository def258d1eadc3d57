#pragma once

#include "libs/Value.h"

namespace club {

void loadAccount(const Value& player);

}  // namespace club
