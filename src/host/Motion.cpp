#include "host/Motion.h"

#include "host/Session.h"

namespace club {

Motion& motion() { return service<Motion>(); }

void Motion::advance(const Time& time) {
  const size_t before = moving_.size();  // objects added during this frame start moving in the next one
  size_t kept = 0;
  for (size_t i = 0; i < before; ++i) {
    const auto moving = std::move(moving_[i]);
    if (moving->advance(time)) moving_[kept++] = moving;
  }
  moving_.erase(moving_.begin() + static_cast<std::ptrdiff_t>(kept),
                moving_.begin() + static_cast<std::ptrdiff_t>(before));
}

}  // namespace club
