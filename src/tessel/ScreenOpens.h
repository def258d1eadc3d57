#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club {

// A screen or dialog is about to show, or to show again: with the path of its controller, which has done
// nothing yet.
inline constexpr Event<std::string> ScreenOpens{"ScreenOpens"};

}  // namespace club
