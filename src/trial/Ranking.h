// A ranking is a list of manager ids, best first. When a manager beats a higher-ranked opponent, the two swap
// ranks.
#pragma once

#include "libs/Value.h"

namespace club {

int rankOf(const Value& ranking, const Value& pid);  // from 1; an unranked manager ranks last
void swapRanks(const Value& ranking, int one, int other);

// Lets two neighbours in the ranking, selected by `turn`, play each other. The player's rank never changes.
void simulateNeighbourMatch(const Value& ranking, const Value& player, int turn);

}  // namespace club
