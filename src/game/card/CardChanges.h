// Updates the account after a request that changes a card, before the request's caller continues.
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["medal/equip"].push_back(updateCard); });
#pragma once

#include "tessel/Request.h"

namespace club {

// Updates `card`, removes the used-up `delCard`, and sets new totals of items, equipment and pieces.
void updateCard(const Reply& done);

}  // namespace club
