#pragma once

#include "libs/Value.h"

namespace club {

void applyAccount(const Value& account);

}  // namespace club
