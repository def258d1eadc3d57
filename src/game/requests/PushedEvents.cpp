// What the server tells once, along with the reply to anything.
#include "game/NewDay.h"
#include "game/requests/Quest.h"
#include "host/Session.h"
#include "tessel/RequestListeners.h"

namespace club {
namespace {

struct Morning {
  bool begins = false;
};

Task<> askForQuests() {
  service<Morning>().begins = true;  // the reply may bring the same news
  co_await req::questInfo();
  service<Morning>().begins = false;
  announce(NewDay);
}

// The reply that brought the news doesn't wait for the new day's quests.
Task<> beginDay(Value isNew) {
  if (isNew.num() == 1 && !service<Morning>().begins) launch(askForQuests());
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.event["spanDay"] = beginDay; });

}  // namespace
}  // namespace club
