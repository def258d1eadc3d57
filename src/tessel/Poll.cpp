#include "tessel/Poll.h"

#include <algorithm>

#include "libs/Debug.h"
#include "tessel/control/Timer.h"

namespace club {

double PollDelay::nextAfter(const Reply& reply) {
  constexpr double maxMultiplier = 16;
  currentMultiplier_ = reply.success ? 1 : std::min(2 * currentMultiplier_, maxMultiplier);
  return currentMultiplier_ * baseSeconds_;
}

Task<> poll(double pause, std::function<Request()> makeRequest, ReplyHandler onSuccess) {
  for (PollDelay delay(pause);;) {
    const Reply reply = co_await makeRequest().asQuery();
    if (reply.success) runSafely("the reply to " + reply.path, [&] { onSuccess(reply.val); });
    co_await seconds(delay.nextAfter(reply), Clock::Real);
  }
}

Task<> retryUntilSuccess(std::function<Request()> makeRequest, ReplyHandler onSuccess) {
  for (PollDelay delay(minRetryDelay);;) {
    const Reply reply = co_await makeRequest().asQuery();
    if (reply.success) {
      if (onSuccess) onSuccess(reply.val);
      co_return;
    }
    co_await seconds(delay.nextAfter(reply), Clock::Real);
  }
}

}  // namespace club
