// The ten attributes: five for the outfield, five for goalkeepers. A player uses one set, and has 1 in the
// other.
#pragma once

#include <array>

#include "libs/Value.h"

namespace club::sides {

inline constexpr int attributeCount = 5;
using Shares = std::array<double, attributeCount>;  // of the sum of a player's attributes

inline constexpr std::array outfieldAttributes = {"pass", "dribble", "shoot", "intercept", "steal"};
inline constexpr std::array keeperAttributes = {"goalkeeping", "anticipation", "commanding", "composure",
                                                "launching"};

Value abilitiesOf(const Value& attributes, double factor = 1);  // all ten, as a match wants them

void setAttributes(const Value& row, int sum, const Shares& shares, bool isGoalkeeper);

}  // namespace club::sides
