// The attributes of outfield players and goalkeepers, as the tables name them
#pragma once

#include <array>
#include <string_view>

namespace club {

inline constexpr int attributeSetSize = 5;
using AttributeSet = std::array<std::string_view, attributeSetSize>;
inline constexpr AttributeSet NormalPlayerAttribute = {"pass", "dribble", "shoot", "intercept", "steal"};
inline constexpr AttributeSet GoalKeeperAttribute = {"goalkeeping", "anticipation", "commanding", "composure",
                                                     "launching"};

}  // namespace club
