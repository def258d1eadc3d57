// The explore ranking's record: what exploring costs, and which points a place on the board takes.
#pragma once

#include "features/activities/Activity.h"

namespace club::explore {

inline constexpr int places = 50;

struct Expedition {
  Value record;  // of the activity

  double freeCountdown() const;
  std::vector<Value> bands() const;  // {topLimit, downLimit, visitThreshold, contents}, the best first
  Value threshold(int rank) const;   // absent where no band is
  // Who has too few points for his place leaves it empty, and nobody moves up.
  std::vector<Value> board(const Value& ranking) const;
};

std::string rankRange(const Value& band);  // "3", "4—10"

}  // namespace club::explore
