// The exploration event: how many explorations are still free, and how many points each rank requires
#pragma once

#include "features/activities/Activity.h"

namespace club::explore {

inline constexpr int places = 50;

struct ExplorationEvent {
  Value record;  // the activity's record

  double freeExplorationsLeft() const;
  // Ranges of ranks with their rewards, the best ranks first: {topLimit, downLimit, visitThreshold, contents}
  std::vector<Value> bands() const;
  Value threshold(int rank) const;  // points that the rank requires; absent if no range contains it
  // Returns a row for each rank. If nobody has enough points for a rank, its row shows only the required
  // points.
  std::vector<Value> board(const Value& ranking) const;
};

std::string rankRange(const Value& band);  // "3", "4—10"

}  // namespace club::explore
