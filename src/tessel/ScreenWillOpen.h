// Sent with the controller's path just before a screen or dialog opens or comes back.
#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<std::string> ScreenWillOpen{"ScreenWillOpen"};

}  // namespace club
