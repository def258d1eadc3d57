// Whatever raises a card comes back in the same words, and is in the account before whoever asked goes on: no
// screen has to take it in, and none loses it by leaving.
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["medal/equip"].push_back(updateCard); });
#pragma once

#include "tessel/Request.h"

namespace club {

// The card as it is now (`card`), one that was spent for it (`delCard`), and the totals that are left of
// items, equipment and its pieces, wherever they stand.
void updateCard(const Reply& done);

}  // namespace club
