#pragma once

#include "core/EventSystem.h"

namespace club {

// A new day has begun on the server. Screens follow it by `BaseCtrl::onNewDay`.
inline constexpr Event<> NewDay{"NewDay"};

}  // namespace club
