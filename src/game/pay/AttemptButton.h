// A button that uses up one of the player's limited attempts, such as a league match. The terminal prevents
// accidental touches, like those of a button that has a `Price`.
#pragma once

#include "tessel/VmButton.h"

namespace club {

struct AttemptButton : VmButton {};

}  // namespace club
