// The record of the exploration event: the price, and the points that each rank requires
#pragma once

#include "features/activities/Activity.h"

namespace club::explore {

inline constexpr int places = 50;

struct Expedition {
  Value record;  // the activity's record

  double freeExplorationsLeft() const;
  std::vector<Value> bands() const;  // {topLimit, downLimit, visitThreshold, contents}, the best ranks first
  Value threshold(int rank) const;   // absent if no band contains the rank
  // Returns a row for each rank. If nobody has enough points for a rank, its row shows only the required
  // points.
  std::vector<Value> board(const Value& ranking) const;
};

std::string rankRange(const Value& band);  // "3", "4—10"

}  // namespace club::explore
