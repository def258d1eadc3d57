#include "game/club/KitColor.h"

#include <algorithm>
#include <cmath>

#include "libs/Text.h"

namespace club {
namespace {

constexpr double maxPaleSaturation = 0.3, minPaleValue = 0.6;

// Weights of red, green and blue in the difference between two colours
constexpr double redWeight = 0.297, greenWeight = 0.593, blueWeight = 0.11;
constexpr double minSimilarity = 0.804;

}  // namespace

Color parseColorString(const Value& text) {
  std::vector<std::string> parts = split(text.text(), ",");
  parts.resize(4);
  const auto part = [&](size_t index) { return Value(trim(parts[index])).num(); };
  return {part(0), part(1), part(2), part(3)};
}

Hsv getHsvFromRgb(const Color& color) {
  const auto [r, g, b, a] = color;
  const double most = std::max({r, g, b}), least = std::min({r, g, b}), range = most - least;
  const auto hue = [&] {
    if (range == 0) return 0.0;
    if (most == r) return 60 * (g - b) / range + (g < b ? 360 : 0);
    return most == g ? 60 * (b - r) / range + 120 : 60 * (r - g) / range + 240;
  };
  return {hue(), most == 0 ? 0 : 1 - least / most, most};
}

bool isPale(const Value& color) {
  const Hsv hsv = hsvOf(color);
  return hsv.saturation <= maxPaleSaturation && hsv.value >= minPaleValue;
}

bool areColorsSimilar(const Value& a, const Value& b) {
  const Color x = parseColorString(a), y = parseColorString(b);
  const double difference =
      redWeight * std::abs(x.r - y.r) + greenWeight * std::abs(x.g - y.g) + blueWeight * std::abs(x.b - y.b);
  return 1 - difference > minSimilarity;
}

}  // namespace club
