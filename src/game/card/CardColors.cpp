#include "game/card/CardColors.h"

#include <algorithm>
#include <map>

namespace club {
namespace {

using ByQuality = std::map<std::string, Gradient, std::less<>>;

const ByQuality nameColors = {{"1", {{0, rgb(72, 72, 72)}, {1, rgb(13, 13, 13)}}},
                              {"2", {{0, rgb(86, 55, 34)}, {1, rgb(35, 24, 17)}}},
                              {"3", {{0, rgb(61, 99, 135)}, {1, rgb(35, 53, 78)}}},
                              {"4", {{0, rgb(134, 111, 9)}, {1, rgb(21, 18, 2)}}},
                              {"5", {{0, rgb(250, 230, 102)}, {1, rgb(211, 172, 54)}}},
                              {"6", {{0, rgb(183, 164, 58)}, {1, rgb(66, 59, 2)}}},
                              {"6_Plus", {{0, rgb(243, 201, 132)}, {1, rgb(244, 211, 150)}}},
                              {"7", {{0, rgb(231, 176, 56)}, {1, rgb(248, 217, 81)}}}};

Gradient shine(Color top, Color light, Color dark, Color bottom) {
  return {{0, top}, {0.34, light}, {0.76, dark}, {1, bottom}};
}
const Gradient gold =
    shine({1, 0.9725, 0.8627}, {1, 0.9059, 0.5373}, {0.7137, 0.5294, 0.1725}, {0.9255, 0.7961, 0.4863});
const ByQuality levelColors = {
    {"1", shine({0.9686, 0.949, 0.8784}, {1, 1, 1}, {0.7725, 0.7607, 0.7059}, {0.8353, 0.7961, 0.7059})},
    {"2", shine({1, 0.9843, 0.9725}, {0.8745, 0.7373, 0.6078}, {0.5137, 0.3686, 0.2157},
                {0.8118, 0.6549, 0.1451})},
    {"3", {}},
    {"4", gold},
    {"5",
     shine({1, 0.9451, 0.7098}, {0.9961, 0.851, 0.4078}, {0.7843, 0.5451, 0.2353}, {0.9686, 0.8, 0.3333})},
    {"6", gold},
    {"6_Plus", shine({0.99, 0.96, 0.84}, {0.95, 0.9, 0.66}, {0.78, 0.66, 0.38}, {0.84, 0.58, 0.39})},
    {"7", shine({0.9647, 0.9255, 0.7176}, {0.9411, 0.8941, 0.6627}, {0.8353, 0.698, 0.2784},
                {0.7373, 0.7765, 0.9255})}};

const Gradient& colorOf(const ByQuality& colors, const std::string& quality) {
  const auto found = colors.find(quality);
  return (found == colors.end() ? colors.begin() : found)->second;
}

struct RoundColors {
  Color name, nameEnd, figures;
};
constexpr RoundColors roundColors[] = {{{0.929, 0.929, 0.929}, {0.69, 0.69, 0.69}, rgb(49, 49, 39)},
                                       {{1, 0.933, 0.875}, {0.592, 0.447, 0.294}, rgb(115, 87, 52)},
                                       {{0.957, 0.969, 0.969}, {0.667, 0.729, 0.749}, rgb(108, 109, 109)},
                                       {{1, 0.969, 0.702}, {0.796, 0.627, 0.235}, rgb(137, 122, 10)},
                                       {{1, 0.945, 0.722}, {0.922, 0.737, 0.325}, rgb(255, 255, 255, 230)},
                                       {{1, 0.969, 0.703}, {0.796, 0.627, 0.235}, rgb(148, 135, 74)},
                                       {{1, 0.996, 0.796}, {0.796, 0.627, 0.235}, rgb(6, 23, 74)}};
constexpr double nameGradientStart = 0.3;

const RoundColors& roundColorsOf(int quality) {
  return roundColors[std::clamp(quality, 1, static_cast<int>(std::size(roundColors))) - 1];
}

}  // namespace

const Gradient& getNameGradient(const std::string& quality) { return colorOf(nameColors, quality); }
const Gradient& getLevelGradient(const std::string& quality) { return colorOf(levelColors, quality); }

Gradient getCircleCardNameGradient(int quality) {
  const RoundColors& colors = roundColorsOf(quality);
  return {{0, colors.name}, {nameGradientStart, colors.name}, {1, colors.nameEnd}};
}

Color getFormationCardLevelAndPowerColor(int quality) { return roundColorsOf(quality).figures; }

}  // namespace club
