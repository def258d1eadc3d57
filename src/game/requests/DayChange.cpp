// When a new day begins, loads its quests, and tells the screens.
#include <algorithm>
#include <cmath>
#include <utility>

#include "game/requests/Shared.h"
#include "host/Session.h"
#include "libs/Durations.h"
#include "libs/LocalDay.h"
#include "tessel/NewDay.h"
#include "tessel/Poll.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

// The server may announce the same day in several replies. After an announcement, the client ignores all others
// until midnight or for an hour. The pause is only a minute if the quests couldn't be loaded, or if a reply has arrived
// without the announcement.
struct LatestDay {
  double requestedAt = 0, minimumPause = 0;
  bool isRetry = false;

  bool isPauseOver() const {
    const double now = hostTime().unixTime;
    return std::abs(now - requestedAt) >= minimumPause || localDayNumber(now) != localDayNumber(requestedAt);
  }
};

Task<> loadQuests() {
  LatestDay& day = service<LatestDay>();
  day.requestedAt = hostTime().unixTime;
  day.minimumPause = secondsPerMinute;
  Request request = req::questInfo();
  if (day.isRetry) request.kind = RequestKind::Query;  // a retry must not block the screen again
  day.isRetry = true;                                  // until the quests have been loaded
  if (!(co_await std::move(request)).success) co_return;
  day.isRetry = false;
  day.minimumPause = secondsPerHour;
  sendSafely(NewDay);
}

Task<> beginDay(Value announcement) {
  if (announcement.num() == 1 && service<LatestDay>().isPauseOver()) launch(loadQuests());
  co_return;
}

Task<> expectAnotherDay(Reply reply) {
  double& pause = service<LatestDay>().minimumPause;
  if (reply.success && reply.event["spanDay"].num() != 1) pause = std::min<double>(pause, secondsPerMinute);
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
    co_await retryUntilSuccess([]() -> Request { return req::mail(); });
  }
}

Task<> watchMidnight(Reply) {
  if (!std::exchange(service<MidnightWatch>().isStarted, true)) launch(askAfterMidnight());
  co_return;
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.event["spanDay"] = beginDay;
  on.everyReply.push_back(expectAnotherDay);
  on.everyReply.push_back(watchMidnight);
});

}  // namespace
}  // namespace club
