// Replaces the phone's shop for real-money purchases. The game server gets a test payment, and no money is
// charged.
//
//   options.handleNativeEvent = handlePurchaseEvent;
#pragma once

#include <string>

#include "host/Modules.h"

namespace club::terminal {

Value handlePurchaseEvent(const std::string& event, const Args& args);

}  // namespace club::terminal
