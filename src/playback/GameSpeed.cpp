#include "playback/GameSpeed.h"

#include <algorithm>
#include <vector>

#include "host/Host.h"
#include "host/Motion.h"

namespace club::playback {

struct GameSpeed::SpeedLocks {
  std::vector<std::weak_ptr<double>> scales;

  void applySlowest() {
    std::erase_if(scales, [](const auto& scale) { return scale.expired(); });
    double slowest = 1;
    for (const auto& scale : scales) slowest = std::min(slowest, *scale.lock());
    host().time.scale = slowest;
  }
};

struct GameSpeed::GradualEnd : Moving {
  SpeedLock lock;
  double from, seconds, passed = 0;
  GradualEnd(SpeedLock ending, double length)
      : lock(std::move(ending)), from(*lock.scale_), seconds(length) {}

  bool advance(const Time& time) override {
    passed += time.unscaledDelta;
    if (passed >= seconds) {
      lock.end();
      return false;
    }
    lock.change(from + (1 - from) * passed / seconds);
    return true;
  }
};

GameSpeed::GameSpeed() : locks_(std::make_shared<SpeedLocks>()) {}

GameSpeed::SpeedLock GameSpeed::lockSpeed(double scale) {
  SpeedLock lock;
  lock.locks_ = locks_;
  lock.scale_ = std::make_shared<double>(scale);
  locks_->scales.push_back(lock.scale_);
  locks_->applySlowest();
  return lock;
}

GameSpeed::SpeedLock& GameSpeed::SpeedLock::operator=(SpeedLock&& other) noexcept {
  std::swap(locks_, other.locks_);
  std::swap(scale_, other.scale_);
  other.end();
  return *this;
}

void GameSpeed::SpeedLock::change(double scale) {
  if (!scale_) return;
  *scale_ = scale;
  locks_->applySlowest();
}

void GameSpeed::SpeedLock::end(double seconds) {
  if (!scale_) return;
  if (seconds > 0) return motion().add(std::make_shared<GradualEnd>(std::move(*this), seconds));
  scale_.reset();
  locks_->applySlowest();
}

double countdownTimeStep() { return gameClock().scale > stopped ? gameClock().unscaledDelta : 0; }

GameSpeed& gameSpeed() { return service<GameSpeed>(); }

}  // namespace club::playback
