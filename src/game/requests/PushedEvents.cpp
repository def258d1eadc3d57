// What the server tells once, along with the reply to anything.
#include <cmath>

#include "game/requests/Quest.h"
#include "host/Session.h"
#include "libs/Durations.h"
#include "tessel/NewDay.h"
#include "tessel/RequestListeners.h"

namespace club {
namespace {

// The server may tell of the new day in every answer, until its quests have come or for ever.
struct Morning {
  double heard = 0, silence = 0;  // it's no news for so many seconds, by the device's clock
  bool isLate = false;            // its quests didn't come, and he knows
};

Task<> askForQuests() {
  Morning& morning = service<Morning>();
  morning.heard = gameClock().epoch;
  morning.silence = secondsPerMinute;
  Request ask = req::questInfo();
  if (std::exchange(morning.isLate, true)) ask.kind = RequestKind::Question;
  if (!(co_await std::move(ask)).success) co_return;
  morning.isLate = false;
  morning.silence = secondsPerHour;
  announce(NewDay);
}

// The reply that brought the news doesn't wait for the new day's quests.
Task<> beginDay(Value isNew) {
  Morning& morning = service<Morning>();
  const bool isNews = std::abs(gameClock().epoch - morning.heard) >= morning.silence;
  if (isNew.num() == 1 && isNews) launch(askForQuests());
  co_return;
}

// Once an answer doesn't tell of it any more, the next one that does means another day.
Task<> endMorning(Reply reply) {
  if (reply.success && reply.event["spanDay"].num() != 1) service<Morning>() = {};
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.event["spanDay"] = beginDay;
  on.prepare["spanDay"] = endMorning;
});

}  // namespace
}  // namespace club
