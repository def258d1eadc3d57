// A footballer's ten attributes: five for the outfield and five for goalkeeping.
#pragma once

#include <array>

#include "libs/Value.h"

namespace club::sides {

inline constexpr int attributeSetSize = 5;
using Shares = std::array<double, attributeSetSize>;

inline constexpr std::array outfieldAttributes = {"pass", "dribble", "shoot", "intercept", "steal"};
inline constexpr std::array keeperAttributes = {"goalkeeping", "anticipation", "commanding", "composure",
                                                "launching"};

Value toMatchAbilities(const Value& attributes, double factor = 1);

void distributeAttributes(const Value& row, int sum, const Shares& shares, bool isGoalkeeper);

}  // namespace club::sides
