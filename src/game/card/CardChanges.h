// Updates the account after a request that changes a card. The update happens before the request's caller
// continues, so screens can close early without losing the change.
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["medal/equip"].push_back(updateCard); });
#pragma once

#include "tessel/Request.h"

namespace club {

// Applies a reply: the changed card (`card`), a used card (`delCard`), and the new totals of items, equipment
// and pieces.
void updateCard(const Reply& done);

}  // namespace club
