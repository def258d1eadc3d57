// Turns the player's taps in the tackling drill into extra speed for the defender.
#pragma once

#include <algorithm>
#include <vector>

namespace club::training {

class TapRace {
 public:
  void begin(double now, double gap) {  // `gap` is the distance between the two runners in metres
    tapTimes_.clear();
    startedAt_ = now;
    distancePerTap_ = std::max(0.0, gap) / tapsToCatchUp;
  }
  void tap(double now) { tapTimes_.push_back(now); }

  int tapCount() const { return static_cast<int>(tapTimes_.size()); }
  double secondsSinceStart(double now) const { return now - startedAt_; }

  // Returns the defender's extra speed: 0.1 makes him 10% faster.
  double addSpeed(double now) const {
    const auto recentTapCount =
        std::ranges::count_if(tapTimes_, [&](double time) { return time >= now - window; });
    if (recentTapCount == 0 || now <= startedAt_) return 0;
    return static_cast<double>(recentTapCount) / std::min(window, now - startedAt_) * distancePerTap_ /
           nominalDefenderSpeed;
  }

 private:
  static constexpr double window = 1;  // in seconds
  static constexpr double tapsToCatchUp = 35, nominalDefenderSpeed = 6;

  std::vector<double> tapTimes_;
  double startedAt_ = 0, distancePerTap_ = 0;
};

}  // namespace club::training
