// Replaces the publisher's software on a phone. Purchases for real money become test payments, and nothing can be
// shared.
//
//   options.handleNativeEvent = handlePublisherEvent;
#pragma once

#include <string>

#include "host/Modules.h"

namespace club::terminal {

Value handlePublisherEvent(const std::string& event, const Args& args);

}  // namespace club::terminal
