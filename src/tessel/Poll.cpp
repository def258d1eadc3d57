#include "tessel/Poll.h"

#include <algorithm>

#include "libs/Debug.h"

namespace club {

constexpr double mostPauses = 16;  // after failures, in place of one

Task<> poll(double pause, std::function<Request()> ask, std::function<void(const Value& val)> take) {
  for (double pauses = 1;;) {
    const Reply reply = co_await ask().quietly();
    if (reply.success) guarded("what " + reply.path + " brought", [&] { take(reply.val); });
    pauses = reply.success ? 1 : std::min(2 * pauses, mostPauses);
    co_await seconds(pauses * pause, Clock::Real);
  }
}

}  // namespace club
