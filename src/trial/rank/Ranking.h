// A ranking is a list of manager ids, best first. When a manager beats a higher-ranked opponent, the two swap
// ranks.
#pragma once

#include "libs/Value.h"

namespace club {

int rankOf(const Value& ranking, const Value& pid);  // from 1; size + 1 for an unranked manager
void swapRanks(const Value& ranking, int rank, int otherRank);

// `matchNumber` selects the two managers. Nothing happens if the player is one of them.
void simulateMatchBetweenOthers(const Value& ranking, const Value& ownPid, int matchNumber);

}  // namespace club
