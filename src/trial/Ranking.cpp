#include "trial/Ranking.h"

#include <algorithm>

#include "trial/Managers.h"

namespace club {

constexpr double tooStrong = 1.2;

int rankOf(const Value& ranking, const Value& pid) {
  const auto& pids = ranking.elements();
  return static_cast<int>(std::ranges::find(pids, pid) - pids.begin()) + 1;
}

void swapRanks(const Value& ranking, int one, int other) {
  const Value pid = ranking[one - 1];
  ranking.set(one - 1, ranking[other - 1]);
  ranking.set(other - 1, pid);
}

void simulateNeighbourMatch(const Value& ranking, const Value& player, int turn) {
  const int upper = 1 + turn * 7 % static_cast<int>(ranking.size() - 1);
  const Value upperPid = ranking[upper - 1], lowerPid = ranking[upper];
  if (upperPid == player || lowerPid == player) return;
  if (managerRow(upperPid)["power"].num() < tooStrong * managerRow(lowerPid)["power"].num())
    swapRanks(ranking, upper, upper + 1);
}

}  // namespace club
