// What the server tells once, along with the reply to anything.
#include "tessel/RequestListeners.h"
#include "tessel/requests/Quest.h"

namespace club {
namespace {

// The reply that brought the news doesn't wait for the new day's quests.
Task<> beginDay(Value isNew) {
  if (isNew.num() == 1) launch([]() -> Task<> { co_await req::questInfo(); });
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.event["spanDay"] = beginDay; });

}  // namespace
}  // namespace club
