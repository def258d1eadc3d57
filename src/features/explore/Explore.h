#pragma once

#include "features/activities/Activity.h"

namespace club::explore {

inline constexpr int places = 50;

struct ExplorationEvent {
  Value record;

  double freeExplorationsLeft() const;
  // Rank ranges, best first: {topLimit, downLimit, visitThreshold, contents}
  std::vector<Value> bands() const;
  Value threshold(int rank) const;
  // Returns a row for each rank. A vacant rank's row shows the required points.
  std::vector<Value> board(const Value& ranking) const;
};

std::string rankRange(const Value& band);  // "3", "4—10"

}  // namespace club::explore
