// Rankings are lists of manager ids, best first. A manager who beats a better one swaps ranks with him.
#pragma once

#include "libs/Value.h"

namespace club {

int rankOf(const Value& ranking, const Value& pid);  // from 1; an unranked manager comes last
void swapRanks(const Value& ranking, int one, int other);

// Simulates a match between two neighbours in the ranking, which `turn` selects. Never changes the player's
// rank.
void letNeighboursPlay(const Value& ranking, const Value& player, int turn);

}  // namespace club
