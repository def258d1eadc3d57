// Sent when a new day begins on the server. Screens override `BaseCtrl::onNewDay` instead of listening.
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> NewDay{"NewDay"};

}  // namespace club
