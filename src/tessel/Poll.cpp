#include "tessel/Poll.h"

#include <algorithm>

#include "libs/Debug.h"
#include "tessel/control/Timer.h"

namespace club {

double Pause::after(const Reply& reply) {
  constexpr double most = 16;
  times_ = reply.success ? 1 : std::min(2 * times_, most);
  return times_ * seconds_;
}

Task<> poll(double pause, std::function<Request()> ask, Take take) {
  for (Pause rest(pause);;) {
    const Reply reply = co_await ask().quietly();
    if (reply.success) guarded("what " + reply.path + " brought", [&] { take(reply.val); });
    co_await seconds(rest.after(reply), Clock::Real);
  }
}

Task<> untilTold(std::function<Request()> ask, Take take) {
  Pause rest(untilAskedAgain);
  Reply reply = co_await ask().quietly();
  for (; !reply.success; reply = co_await ask().quietly()) co_await seconds(rest.after(reply), Clock::Real);
  if (take) take(reply.val);
}

}  // namespace club
