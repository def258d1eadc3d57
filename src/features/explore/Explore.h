// An event in which players buy random items and collect points for a ranking
#pragma once

#include "features/activities/Activity.h"
#include "tessel/Request.h"

namespace club::explore {

inline constexpr Endpoint visitGacha{"visit/gacha", "periodId", "gachaType"};
inline constexpr Endpoint visitRank{"visit/getPlayerVisitRank"};

inline constexpr int lastListedRank = 50;

struct ExplorationActivity {
  Value record;

  double freeExplorationsLeft() const;
  // Rank ranges, best first: {topLimit, downLimit, visitThreshold, contents}
  std::vector<Value> bands() const;
  Value pointsNeededFor(int rank) const;
  // Includes the ranks that nobody has reached.
  std::vector<Value> board(const Value& ranking) const;
};

std::string rankRange(const Value& band);  // "3", "4—10"

}  // namespace club::explore
