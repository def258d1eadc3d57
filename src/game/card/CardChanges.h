// Updates the player's cards and items from the reply to a request that changes a card.
//
//   LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["medal/equip"].push_back(applyCardReply); });
#pragma once

#include "tessel/Request.h"

namespace club {

void applyCardReply(const Reply& reply);

}  // namespace club
