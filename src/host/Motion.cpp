#include "host/Motion.h"

#include "host/Session.h"

namespace club {

Motion& motion() { return service<Motion>(); }

void Motion::advance(const Time& time) {
  const size_t oldCount = movingObjects_.size();  // new objects start to move in the next frame
  size_t keptCount = 0;
  for (size_t i = 0; i < oldCount; ++i) {
    const auto moving = std::move(movingObjects_[i]);
    if (moving->advance(time)) movingObjects_[keptCount++] = moving;
  }
  movingObjects_.erase(movingObjects_.begin() + static_cast<std::ptrdiff_t>(keptCount),
                       movingObjects_.begin() + static_cast<std::ptrdiff_t>(oldCount));
}

}  // namespace club
