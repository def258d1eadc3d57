// The saved line-ups of a player
#pragma once

#include <span>

#include "core/AccountConstants.h"
#include "libs/Value.h"

namespace club {

class TrialClub;

Value activeLineUp(const TrialClub& club);

// Selects the captain and the set-piece takers among the starters, with the client's rules.
void chooseKeyPlayers(const TrialClub& club, const Value& lineUp);

// Returns the lock bits of the line-up with this index. Indexes start at `first`. Refuses unknown indexes.
const LockType::LineUpBits& lockBitsAt(std::span<const LockType::LineUpBits> all, const Value& index,
                                       int first = 0);

// Sets the `marks` on the cards in a line-up, and removes them from all other cards. Returns the reply's
// `lock` field. Refuses line-ups that contain another manager's card, or the same card twice.
Value updateLineUpLocks(const TrialClub& club, const Value& lineUp, const LockType::LineUpBits& marks);

}  // namespace club
