// Rankings in which a manager takes the place of somebody he has beaten: lists of manager ids, the best first.
#pragma once

#include "libs/Value.h"

namespace club {

int rankOf(const Value& ranking, const Value& pid);  // from 1; one more than all if he isn't there
void swapRanks(const Value& ranking, int one, int other);

// Lets two neighbours play, different ones each time. Skips the player.
void letNeighboursPlay(const Value& ranking, const Value& player, int turn);

}  // namespace club
