#include "game/items/Grant.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/items/Kinds.h"
#include "libs/Debug.h"
#include "tessel/ReplyListeners.h"

namespace club {

// The login returns everything that the player owns.
LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["player"].push_back([](const Reply& reply) {
    for (const ItemKind& kind : itemKinds())
      if (const Stock* stock = kind.stock) stock->key.set(recordsById(stock->id, reply.val[stock->login]));
  });
});

void grant(const Value& contents) {
  if (!contents.isRecord()) return echoError("a reward without contents");
  PlayerInfoModel().updateFromReward(contents);
  PlayerCardsMapModel().updateFromReward(contents);
  for (const ItemKind& kind : itemKinds())
    if (kind.grant) kind.grant(kind, contents);
}

}  // namespace club
