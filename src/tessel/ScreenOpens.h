#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club {

// Sent with the path of the controller just before a screen or dialog opens or returns. At this time, the
// controller hasn't run any code yet.
inline constexpr Event<std::string> ScreenOpens{"ScreenOpens"};

}  // namespace club
