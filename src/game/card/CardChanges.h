// Updates the account after a request that changes a card, before the request's caller continues.
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["medal/equip"].push_back(applyCardReply); });
#pragma once

#include "tessel/Request.h"

namespace club {

void applyCardReply(const Reply& reply);

}  // namespace club
