#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club {

// Sent with the path of the controller just before a screen or dialog opens or returns. The controller hasn't
// done anything yet.
inline constexpr Event<std::string> ScreenOpens{"ScreenOpens"};

}  // namespace club
