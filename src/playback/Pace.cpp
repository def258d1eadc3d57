#include "playback/Pace.h"

#include <algorithm>
#include <vector>

#include "host/Host.h"
#include "host/Motion.h"

namespace club::playback {

struct Pace::SpeedLocks {
  std::vector<std::weak_ptr<double>> scales;

  void settle() {
    std::erase_if(scales, [](const auto& scale) { return scale.expired(); });
    double slowest = 1;
    for (const auto& scale : scales) slowest = std::min(slowest, *scale.lock());
    host().time.scale = slowest;
  }
};

// The wish lives on for a while and comes back to normal.
struct Pace::WayBack : Moving {
  SpeedLock wish;
  double from, seconds, passed = 0;
  WayBack(SpeedLock ending, double length) : wish(std::move(ending)), from(*wish.scale_), seconds(length) {}

  bool advance(const Time& time) override {
    passed += time.unscaledDelta;
    if (passed >= seconds) {
      wish.end();
      return false;
    }
    wish.change(from + (1 - from) * passed / seconds);
    return true;
  }
};

Pace::Pace() : wishes_(std::make_shared<SpeedLocks>()) {}

Pace::SpeedLock Pace::lockSpeed(double scale) {
  SpeedLock wish;
  wish.locks_ = wishes_;
  wish.scale_ = std::make_shared<double>(scale);
  wishes_->scales.push_back(wish.scale_);
  wishes_->settle();
  return wish;
}

Pace::SpeedLock& Pace::SpeedLock::operator=(SpeedLock&& other) noexcept {
  std::swap(locks_, other.locks_);
  std::swap(scale_, other.scale_);
  other.end();
  return *this;
}

void Pace::SpeedLock::change(double scale) {
  if (!scale_) return;
  *scale_ = scale;
  locks_->settle();
}

void Pace::SpeedLock::end(double seconds) {
  if (!scale_) return;
  if (seconds > 0) return motion().add(std::make_shared<WayBack>(std::move(*this), seconds));
  scale_.reset();
  locks_->settle();
}

Pace& pace() { return service<Pace>(); }

}  // namespace club::playback
