// The condition for clearing a stage of the story
#pragma once

#include "libs/Value.h"

namespace club::story {

// `condition` is the stage's `questCondition`. Without one, the player has to win.
inline bool isPassed(const Value& condition, double goals, double conceded) {
  const double lead = goals - conceded;
  if (condition.has("winGap")) return lead >= condition["winGap"].num();
  if (condition.has("winGoal")) return goals >= condition["winGoal"].num();
  if (condition.has("loseGoal")) return conceded < condition["loseGoal"].num();
  return lead > 0;
}

}  // namespace club::story
