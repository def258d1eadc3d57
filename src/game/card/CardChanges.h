// Updates the account after a request that changes a card, before the request's caller continues.
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["medal/equip"].push_back(updateCard); });
#pragma once

#include "tessel/Request.h"

namespace club {

// Applies the changed card (`card`), a used card (`delCard`), and new totals of items, equipment and pieces.
void updateCard(const Reply& done);

}  // namespace club
