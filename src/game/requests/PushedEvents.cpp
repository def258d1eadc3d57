// Tells the screens when a new day has begun.
#include <cmath>
#include <utility>

#include "game/requests/Shared.h"
#include "host/Session.h"
#include "libs/Durations.h"
#include "libs/LocalDay.h"
#include "tessel/NewDay.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

// The server may announce the same day in several replies.
struct NewDayCheck {
  double lastRequestTime = 0, minimumWait = 0;
  bool isRetry = false;
};

Task<> askForQuests() {
  NewDayCheck& morning = service<NewDayCheck>();
  morning.lastRequestTime = hostTime().unixTime;
  morning.minimumWait = secondsPerMinute;
  Request request = req::questInfo();
  if (std::exchange(morning.isRetry, true)) request.kind = RequestKind::Query;
  if (!(co_await std::move(request)).success) co_return;
  morning.isRetry = false;
  morning.minimumWait = secondsPerHour;
  sendSafely(NewDay);
}

Task<> beginDay(Value isNew) {
  NewDayCheck& morning = service<NewDayCheck>();
  const bool isNews = std::abs(hostTime().unixTime - morning.lastRequestTime) >= morning.minimumWait;
  if (isNew.num() == 1 && isNews) launch(askForQuests());
  co_return;
}

struct MidnightWatch {
  bool isStarted = false;
};

// Sends a request after midnight, because the server announces a new day in its replies.
Task<> askAfterMidnight() {
  for (;;) {
    const double today = localDayNumber(hostTime().unixTime);
    while (localDayNumber(hostTime().unixTime) == today) co_await seconds(1, Clock::Real);
    co_await req::mail().asQuery().onFailed(silently);
  }
}

Task<> watchMidnight(Reply /*unused*/) {
  if (!std::exchange(service<MidnightWatch>().isStarted, true)) launch(askAfterMidnight());
  co_return;
}

Task<> endMorning(Reply reply) {
  if (reply.success && reply.event["spanDay"].num() != 1) service<NewDayCheck>() = {};
  co_return;
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.event["spanDay"] = beginDay;
  on.everyReply["spanDay"] = endMorning;
  on.everyReply["midnight"] = watchMidnight;
});

}  // namespace
}  // namespace club
