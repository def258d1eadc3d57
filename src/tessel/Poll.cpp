#include "tessel/Poll.h"

#include <algorithm>

#include "libs/Debug.h"
#include "tessel/control/Timer.h"

namespace club {

double RetryDelay::nextAfter(const Reply& reply) {
  constexpr double maxFactor = 16;
  currentMultiplier_ = reply.success ? 1 : std::min(2 * currentMultiplier_, maxFactor);
  return currentMultiplier_ * baseSeconds_;
}

Task<> poll(double pause, std::function<Request()> ask, ReplyHandler take) {
  for (RetryDelay delay(pause);;) {
    const Reply reply = co_await ask().asQuestion();
    if (reply.success) runSafely("what " + reply.path + " brought", [&] { take(reply.val); });
    co_await seconds(delay.nextAfter(reply), Clock::Real);
  }
}

Task<> retryUntilSuccess(std::function<Request()> ask, ReplyHandler onSuccess) {
  RetryDelay delay(minRetryDelay);
  Reply reply = co_await ask().asQuestion();
  for (; !reply.success; reply = co_await ask().asQuestion())
    co_await seconds(delay.nextAfter(reply), Clock::Real);
  if (onSuccess) onSuccess(reply.val);
}

}  // namespace club
