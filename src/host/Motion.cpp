#include "host/Motion.h"

#include "host/Session.h"

namespace club {

Motion& motion() { return service<Motion>(); }

void Motion::advance(const Time& time) {
  const size_t before = movingObjects_.size();  // new objects start to move in the next frame
  size_t kept = 0;
  for (size_t i = 0; i < before; ++i) {
    const auto moving = std::move(movingObjects_[i]);
    if (moving->advance(time)) movingObjects_[kept++] = moving;
  }
  movingObjects_.erase(movingObjects_.begin() + static_cast<std::ptrdiff_t>(kept),
                       movingObjects_.begin() + static_cast<std::ptrdiff_t>(before));
}

}  // namespace club
