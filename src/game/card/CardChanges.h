// Updates the account after a request that changes a card, before the request's caller continues.
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["medal/equip"].push_back(updateCard); });
#pragma once

#include "tessel/Request.h"

namespace club {

void updateCard(const Reply& done);

}  // namespace club
