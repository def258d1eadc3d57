#include "game/club/KitWords.h"

#include <algorithm>
#include <cmath>

#include "game/club/Kit.h"
#include "game/club/KitColor.h"

namespace club {
namespace {

struct Hue {
  Color color;
  const char* name;
};
constexpr Hue hues[] = {
    {{0, 0, 0}, "black"},           {{1, 1, 1}, "white"},           {{0.4, 0.4, 0.45}, "grey"},
    {{0.8, 0.05, 0.1}, "red"},      {{0.45, 0.1, 0.2}, "wine red"}, {{0.95, 0.45, 0}, "orange"},
    {{1, 0.8, 0}, "yellow"},        {{0.95, 0.85, 0.7}, "cream"},   {{0.5, 0.3, 0.1}, "brown"},
    {{0.1, 0.5, 0.25}, "green"},    {{0.45, 0.55, 0.15}, "olive"},  {{0, 0.55, 0.55}, "teal"},
    {{0.1, 0.35, 0.7}, "blue"},     {{0, 0.15, 0.3}, "navy"},       {{0.5, 0.75, 1}, "sky blue"},
    {{0.5, 0.2, 0.75}, "purple"},   {{0.85, 0, 0.45}, "pink"},      {{0.7, 0.2, 0}, "rust"},
    {{0, 0.6, 0.8}, "bright blue"}, {{0.2, 0.6, 0.5}, "turquoise"}, {{0.75, 0.6, 0.1}, "gold"},
    {{0.65, 0.68, 0.72}, "silver"}};

std::string nameOf(const Color& color) {
  const auto distance = [&](const Hue& hue) {
    return std::hypot(hue.color.r - color.r, hue.color.g - color.g, hue.color.b - color.b);
  };
  return std::ranges::min_element(hues, {}, distance)->name;
}

}  // namespace

std::string describeColors(const Value& main, const Value& other) {
  return nameOf(parseColorString(main)) + " and " + nameOf(parseColorString(other));
}

std::string describeColors(const Value& kit) {
  return describeColors(kit["maskRedChannel"], kit["maskGreenChannel"]);
}

// Reads the number from "Mask_09" or "SmallMask_09.png".
std::string describePattern(const Value& kit) {
  const std::string mask = kit["mask"].text();
  if (mask.empty()) return "";
  const std::string number = mask.substr(mask.rfind('_') + 1, 2);
  return "pattern " + number +
         (hasLargeSecondColor("Mask_" + number) ? " (two colours)" : " (mostly one colour)");
}

}  // namespace club
