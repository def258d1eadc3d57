// Offers more room for cards if the player can't get a card because the squad is full.
#include "game/Screens.h"
#include "rules/AccountConstants.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

Task<> explainFullSquad(Value reason) {
  constexpr int expandable = 1, atMaximum = 2;
  if (reason.num() == expandable) showConfirmPop("", "Card_Full_Board_Message", [] { go(Capacity); });
  if (reason.num() == atMaximum) showToast("Card_Full_Max_Limit_Alert");
  co_return;
}

// Shows no error, because `explainFullSquad` has already told the player that the squad is full.
Task<Retry> ignoreError(Reply) { co_return Retry::No; }

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.event["cardFull"] = explainFullSquad;
  on.failure[squadFullErrorCode] = ignoreError;
});

}  // namespace
}  // namespace club
