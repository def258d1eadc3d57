#include "playback/GameSpeed.h"

#include <algorithm>
#include <vector>

#include "host/Host.h"
#include "host/Motion.h"

namespace club::playback {

struct GameSpeed::Slowdowns {
  std::vector<std::weak_ptr<double>> scales;

  void applySlowest() {
    std::erase_if(scales, [](const auto& scale) { return scale.expired(); });
    double slowest = 1;
    for (const auto& scale : scales) slowest = std::min(slowest, *scale.lock());
    host().time.scale = slowest;
  }
};

struct GameSpeed::GradualEnd : TimedObject {
  Slowdown slowdown;
  double from, seconds, elapsed = 0;
  GradualEnd(Slowdown ending, double length)
      : slowdown(std::move(ending)), from(*slowdown.scale_), seconds(length) {}

  bool advance(const Time& time) override {
    elapsed += time.realDelta;
    if (elapsed >= seconds) {
      slowdown.end();
      return false;
    }
    slowdown.change(from + (1 - from) * elapsed / seconds);
    return true;
  }
};

GameSpeed::GameSpeed() : slowdowns_(std::make_shared<Slowdowns>()) {}

GameSpeed::Slowdown GameSpeed::slowDownTo(double scale) {
  Slowdown slowdown;
  slowdown.slowdowns_ = slowdowns_;
  slowdown.scale_ = std::make_shared<double>(scale);
  slowdowns_->scales.push_back(slowdown.scale_);
  slowdowns_->applySlowest();
  return slowdown;
}

GameSpeed::Slowdown& GameSpeed::Slowdown::operator=(Slowdown&& other) noexcept {
  std::swap(slowdowns_, other.slowdowns_);
  std::swap(scale_, other.scale_);
  other.end();
  return *this;
}

void GameSpeed::Slowdown::change(double scale) {
  if (!scale_) return;
  *scale_ = scale;
  slowdowns_->applySlowest();
}

void GameSpeed::Slowdown::end(double seconds) {
  if (!scale_) return;
  if (seconds > 0) return motion().add(std::make_shared<GradualEnd>(std::move(*this), seconds));
  scale_.reset();
  slowdowns_->applySlowest();
}

double countdownTimeStep() { return hostTime().scale > pauseSpeed ? hostTime().realDelta : 0; }

GameSpeed& gameSpeed() { return service<GameSpeed>(); }

}  // namespace club::playback
