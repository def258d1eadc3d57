// Replaces the device's real-money shop. The game server gets a test payment instead.
//
//   options.outside = handlePurchaseEvent;
#pragma once

#include <string>

#include "host/Modules.h"

namespace club::terminal {

Value handlePurchaseEvent(const std::string& event, const Args& args);

}  // namespace club::terminal
