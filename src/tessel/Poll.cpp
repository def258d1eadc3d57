#include "tessel/Poll.h"

#include <algorithm>

#include "libs/Debug.h"
#include "tessel/control/Timer.h"

namespace club {

double PollDelay::nextAfter(const Reply& reply) {
  constexpr double maxFactor = 16;
  currentMultiplier_ = reply.success ? 1 : std::min(2 * currentMultiplier_, maxFactor);
  return currentMultiplier_ * baseSeconds_;
}

Task<> poll(double pause, std::function<Request()> makeRequest, ReplyHandler onSuccess) {
  for (PollDelay delay(pause);;) {
    const Reply reply = co_await makeRequest().asQuery();
    if (reply.success) runSafely("what " + reply.path + " brought", [&] { onSuccess(reply.val); });
    co_await seconds(delay.nextAfter(reply), Clock::Real);
  }
}

Task<> retryUntilSuccess(std::function<Request()> makeRequest, ReplyHandler onSuccess) {
  PollDelay delay(minRetryDelay);
  Reply reply = co_await makeRequest().asQuery();
  for (; !reply.success; reply = co_await makeRequest().asQuery())
    co_await seconds(delay.nextAfter(reply), Clock::Real);
  if (onSuccess) onSuccess(reply.val);
}

}  // namespace club
