// The headline of a goal, which depends on how many goals the scorer has
#pragma once

#include <algorithm>
#include <iterator>
#include <string>

#include "core/Lang.h"

namespace club::match {

inline constexpr const char* GoalEvent[] = {"match_goal_1", "match_goal_2", "match_goal_3",
                                            "match_goal_more"};

inline std::string goalHeadline(int scorerGoalCount) {
  return trans(
      GoalEvent[std::clamp<size_t>(static_cast<size_t>(scorerGoalCount), 1, std::size(GoalEvent)) - 1]);
}

}  // namespace club::match
