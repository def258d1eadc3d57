// The server hands out no more cards, as the squad has no room for them.
#include "game/Screens.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"

namespace club {
namespace {

Task<> refuseCards(Value reason) {
  constexpr int canGrow = 1, cannotGrow = 2;
  if (reason.num() == canGrow) showConfirmPop("", "Card_Full_Board_Message", [] { go(Capacity); });
  if (reason.num() == cannotGrow) showToast("Card_Full_Max_Limit_Alert");
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.event["cardFull"] = refuseCards; });

}  // namespace
}  // namespace club
