// Replaces the device's shop for real money. Nobody pays anything: the game server gets a test payment.
//
//   options.outside = handlePurchase;
#pragma once

#include <string>

#include "host/Modules.h"

namespace club::terminal {

Value handlePurchase(const std::string& event, const Args& args);

}  // namespace club::terminal
