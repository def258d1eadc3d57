#include "tessel/Poll.h"

#include <algorithm>

#include "libs/Debug.h"

namespace club {

double Pause::after(const Reply& reply) {
  constexpr double most = 16;
  times_ = reply.success ? 1 : std::min(2 * times_, most);
  return times_ * seconds_;
}

Task<> poll(double pause, std::function<Request()> ask, std::function<void(const Value& val)> take) {
  for (Pause rest(pause);;) {
    const Reply reply = co_await ask().quietly();
    if (reply.success) guarded("what " + reply.path + " brought", [&] { take(reply.val); });
    co_await seconds(rest.after(reply), Clock::Real);
  }
}

}  // namespace club
