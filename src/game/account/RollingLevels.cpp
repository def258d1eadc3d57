#include "game/account/RollingLevels.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "host/Host.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr double rollingTime = 1.5, startDelay = 1;  // in seconds
// Numbers beside the middle are lower, fainter and smaller.
constexpr double middleHeight = 72, spacing = 160, drop = 6;  // in pixels; `drop` is per place
// The opacity lost per place, and the size of a number that has faded out
constexpr double fading = 0.6, sideScale = 0.7;

// At the end, the numbers shake less and less.
constexpr double shakeTime = 0.2, firstShake = 1.0 / 12;  // in seconds, and in places

// Angles are in degrees, and times in seconds.
constexpr double needleLength = 60, kickAngle = 30, maxAngle = 90, swingTime = 0.1;

constexpr double damping = 0.6;  // of the needle and of the shaking numbers

double frameTime() { return host().time.elapsed(Clock::Real); }

}  // namespace

void RollingLevels::begin(int oldLevel, int newLevel) {
  for (int level = oldLevel - 1; level <= newLevel + 1; ++level) {
    const auto number = addPart<Text>(*this, "level" + std::to_string(level));
    number->set(level);
    number->show(level > 0);
    levelTexts_.push_back(number);
  }
  const bool isAnimated = host().options().rendersGraphics;
  centerIndex_ = isAnimated ? 1 : indexOfNewLevel();
  place();
  if (isAnimated) run(roll(newLevel - oldLevel));
}

void RollingLevels::finish() {
  if (finished.hasValue()) return;
  centerIndex_ = indexOfNewLevel();
  place();
  run(settle());
  finished.give(true);
}

Task<> RollingLevels::roll(double distance) {
  co_await seconds(startDelay);
  for (double time = 0; !finished.hasValue() && time < rollingTime; co_await nextFrame()) {
    time += frameTime();
    centerIndex_ += distance * frameTime() / rollingTime;
    place();
    swingNeedle();
  }
  finish();
  for (;; co_await nextFrame()) swingNeedle();  // until the dialog closes
}

// Continues until the dialog closes.
Task<> RollingLevels::settle() {
  const double end = centerIndex_;
  for (double from = 0, to = firstShake;; from = to, to *= -damping)
    for (double time = 0; time <= shakeTime; time += frameTime()) {
      centerIndex_ = end + from + (to - from) * time / shakeTime;
      place();
      co_await nextFrame();
    }
}

void RollingLevels::place() {
  for (size_t i = 0; i < levelTexts_.size(); ++i) {
    const double places = static_cast<double>(i) - centerIndex_, weight = std::abs(places) * fading;
    Text& number = *levelTexts_[i];
    number.position = {places * spacing, middleHeight - std::abs(places) * drop};
    number.color.a = std::max(0.0, 1 - weight);
    if (weight > 1) continue;
    const double size = 1 - weight + sideScale * weight;
    number.scale = {size, size};
  }
  kickNeedle();
}

void RollingLevels::kickNeedle() {
  const double angle = pointer->rotation * std::numbers::pi / 180, tip = -needleLength * std::sin(angle);
  // A number has passed when the middle of its left half is beyond the needle's tip.
  const auto nextNumber = std::ranges::find_if(levelTexts_, [&](const auto& number) {
    return number->position.x - number->preferredWidth() / 4 >= tip;
  });
  const auto passedCount = nextNumber - levelTexts_.begin();
  if (nextNumber == levelTexts_.end() || passedCount <= needleSwing_.passedCount) return;
  const double kick =
      static_cast<double>(passedCount - needleSwing_.passedCount) * kickAngle * std::cos(angle);
  const double target = std::min(maxAngle, std::max(needleSwing_.to, pointer->rotation) + kick);
  needleSwing_ = {needleSwing_.to, target, needleSwing_.time, passedCount};
}

void RollingLevels::swingNeedle() {
  auto& [from, to, time, passedCount] = needleSwing_;
  time += frameTime();
  if (time > swingTime) {
    from = to;
    to *= -damping;
    time = 0;
  }
  pointer->rotation = from + (to - from) * time / swingTime;
}

}  // namespace club
