#include "tessel/control/RadarChart.h"

#include <algorithm>
#include <cmath>

namespace club {
namespace {

constexpr double moveDuration = 0.3;  // in seconds

constexpr RadarChart::Scale scales[] = {{100, rgb(148, 219, 64, 120)},  {300, rgb(100, 220, 245, 120)},
                                        {900, rgb(205, 130, 250, 120)}, {2700, rgb(245, 170, 35, 120)},
                                        {8100, rgb(250, 50, 30, 120)},  {24300, rgb(250, 220, 80, 120)}};

// Square roots keep small values visible beside large ones.
std::vector<double> cornersOf(const std::vector<double>& values, double highestValue) {
  const double ownHighest = values.empty() ? 0 : std::ranges::max(values);
  const double scale = RadarChart::scaleFor(std::max(ownHighest, highestValue)).maxValue;
  std::vector<double> corners;
  for (const double value : values) corners.push_back(std::sqrt(std::max(0.0, value) / scale));
  return corners;
}

}  // namespace

RadarChart::Scale RadarChart::scaleFor(double highestValue) {
  for (const Scale& scale : scales)
    if (highestValue <= scale.maxValue) return scale;
  return {highestValue, std::end(scales)[-1].color};
}

void RadarChart::initView(const std::vector<double>& values, double highestValue) {
  normalizedRadii_ = cornersOf(values, highestValue);
}

Tween RadarChart::moveTo(const std::vector<double>& values, double highestValue) {
  const auto to = cornersOf(values, highestValue);
  auto from = normalizedRadii_;
  from.resize(to.size());
  return tween(*this, moveDuration).withClock(Clock::Real).onProgress([this, from, to](double progress) {
    normalizedRadii_.resize(to.size());
    for (size_t i = 0; i < to.size(); ++i) normalizedRadii_[i] = std::lerp(from[i], to[i], progress);
  });
}

}  // namespace club
