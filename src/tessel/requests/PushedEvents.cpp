// What the server tells once, along with the reply to anything.
#include "tessel/DialogManager.h"
#include "tessel/RequestListeners.h"
#include "tessel/SceneStack.h"
#include "tessel/requests/Quest.h"

namespace club {
namespace {

constexpr const char* capacityDialog = "ui/controllers/playerList/PlayerLimitCtrl";

// The reply that brought the news doesn't wait for the new day's quests.
Task<> beginDay(Value isNew) {
  if (isNew.num() == 1) start([]() -> Task<> { co_await req::questInfo(); });
  co_return;
}

void sellCapacity() { res().showCtrl(capacityDialog); }

Task<> refuseCards(Value reason) {
  constexpr int canGrow = 1, cannotGrow = 2;
  if (reason.num() == canGrow)
    DialogManager::showConfirmPopByLang("", "Card_Full_Board_Message", sellCapacity);
  if (reason.num() == cannotGrow) DialogManager::showToastByLang("Card_Full_Max_Limit_Alert");
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.event["spanDay"] = beginDay;
  on.event["cardFull"] = refuseCards;
});

}  // namespace
}  // namespace club
