// Two buttons, tapped in turn: how fast the player is at it, and how much faster the defender runs for it.
#pragma once

#include <algorithm>
#include <vector>

namespace club::training {

class TapRace {
 public:
  void begin(double now, double gap) {  // m between the two runners
    tapTimes_.clear();
    startedAt_ = now;
    perTap_ = std::max(0.0, gap) / tapsToCatchUp;
  }
  void tap(double now) { tapTimes_.push_back(now); }

  int taps() const { return static_cast<int>(tapTimes_.size()); }
  double since(double now) const { return now - startedAt_; }

  // More than his usual speed, by the taps of the last second
  double addSpeed(double now) const {
    const auto lately = std::ranges::count_if(tapTimes_, [&](double time) { return time >= now - window; });
    if (lately == 0 || now <= startedAt_) return 0;
    return static_cast<double>(lately) / std::min(window, now - startedAt_) * perTap_ / divisor;
  }

 private:
  static constexpr double window = 1;  // s
  static constexpr double tapsToCatchUp = 35, divisor = 6;

  std::vector<double> tapTimes_;
  double startedAt_ = 0, perTap_ = 0;
};

}  // namespace club::training
