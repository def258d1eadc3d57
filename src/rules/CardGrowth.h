// How much a card's attributes rise with each level
#pragma once

#include <string_view>

namespace club {

// A and D are values of `grouthType` in the table `Card`.
struct CardGrowth {
  std::string_view attribute;
  int A, D;
};
inline constexpr CardGrowth cardGrowths[] = {
    {"pass", 1, 1},      {"dribble", 2, 0},     {"shoot", 2, 0},        {"intercept", 0, 2},
    {"steal", 0, 2},     {"goalkeeping", 1, 1}, {"anticipation", 1, 1}, {"commanding", 1, 1},
    {"composure", 1, 1}, {"launching", 1, 1}};

constexpr int gainPerLevel(std::string_view attribute, std::string_view growthType) {
  for (const CardGrowth& growth : cardGrowths)
    if (growth.attribute == attribute) return growthType == "A" ? growth.A : growthType == "D" ? growth.D : 0;
  return 0;
}

}  // namespace club
