// Stands where a device has its shop for real money, which asks before it takes any: here nothing is paid,
// and the game server gets a test payment.
//
//   options.outside = moneyShop;
#pragma once

#include <string>

#include "host/Modules.h"

namespace club::terminal {

Value moneyShop(const std::string& event, const Args& args);

}  // namespace club::terminal
