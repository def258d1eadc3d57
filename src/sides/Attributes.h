// A footballer's ten attributes: five for outfield players and five for goalkeepers.
#pragma once

#include <array>

#include "libs/Value.h"

namespace club::sides {

inline constexpr int attributeCount = 5;
using Shares = std::array<double, attributeCount>;

inline constexpr std::array outfieldAttributes = {"pass", "dribble", "shoot", "intercept", "steal"};
inline constexpr std::array keeperAttributes = {"goalkeeping", "anticipation", "commanding", "composure",
                                                "launching"};

Value toMatchAbilities(const Value& attributes, double factor = 1);

void distributeAttributes(const Value& row, int sum, const Shares& shares, bool isGoalkeeper);

}  // namespace club::sides
