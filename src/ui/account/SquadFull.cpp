// The server hands out no more cards, as the squad has no room for them.
#include "tessel/DialogManager.h"
#include "tessel/RequestListeners.h"
#include "ui/common/Target.h"

namespace club {
namespace {

const Targets places = {{"capacity", Target::Dialog, "ui/controllers/playerList/PlayerLimitCtrl"}};

Task<> refuseCards(Value reason) {
  constexpr int canGrow = 1, cannotGrow = 2;
  if (reason.num() == canGrow)
    DialogManager::showConfirmPopByLang("", "Card_Full_Board_Message", [] { go(places[0]); });
  if (reason.num() == cannotGrow) DialogManager::showToastByLang("Card_Full_Max_Limit_Alert");
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.event["cardFull"] = refuseCards; });

}  // namespace
}  // namespace club
