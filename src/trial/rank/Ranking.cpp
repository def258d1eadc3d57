#include "trial/rank/Ranking.h"

#include <algorithm>

#include "trial/Managers.h"

namespace club {

// The higher-ranked manager wins only if he is at least this many times as strong.
constexpr double minPowerRatioToWin = 1.2;

int rankOf(const Value& ranking, const Value& pid) {
  const auto& pids = ranking.elements();
  return static_cast<int>(std::ranges::find(pids, pid) - pids.begin()) + 1;
}

void swapRanks(const Value& ranking, int rank, int otherRank) {
  const Value pid = ranking[rank - 1];
  ranking.set(rank - 1, ranking[otherRank - 1]);
  ranking.set(otherRank - 1, pid);
}

void simulateMatchBetweenOthers(const Value& ranking, const Value& ownPid, int matchNumber) {
  // The factor 7 spreads successive matches over the whole ranking.
  const int upper = 1 + matchNumber * 7 % static_cast<int>(ranking.size() - 1);
  const Value upperPid = ranking[upper - 1], lowerPid = ranking[upper];
  if (upperPid == ownPid || lowerPid == ownPid) return;
  if (managerRow(upperPid)["power"].num() < minPowerRatioToWin * managerRow(lowerPid)["power"].num())
    swapRanks(ranking, upper, upper + 1);
}

}  // namespace club
