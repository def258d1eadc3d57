#include "host/Motion.h"

#include "host/Session.h"

namespace club {

Motion& motion() { return service<Motion>(); }

void Motion::advance(const Time& time) {
  const size_t oldCount = timedObjects_.size();  // new objects start to move in the next frame
  size_t keptCount = 0;
  for (size_t i = 0; i < oldCount; ++i) {
    const auto moving = std::move(timedObjects_[i]);
    if (moving->advance(time)) timedObjects_[keptCount++] = moving;
  }
  timedObjects_.erase(timedObjects_.begin() + static_cast<std::ptrdiff_t>(keptCount),
                      timedObjects_.begin() + static_cast<std::ptrdiff_t>(oldCount));
}

}  // namespace club
