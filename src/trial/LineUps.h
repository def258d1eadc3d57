// The line-ups that a player saves. His matches are played with the one in use.
#pragma once

#include <span>

#include "core/AccountConstants.h"
#include "libs/Value.h"

namespace club {

class TrialClub;

Value lineUpInUse(const TrialClub& club);

// Names the captain and the takers among those who start, as the client would choose them.
void chooseKeyRoles(const TrialClub& club, const Value& lineUp);

// Of the line-up at a place, counted from `first`. Refuses one that there isn't.
const LockType::LineUp& lockBitsAt(std::span<const LockType::LineUp> all, const Value& place, int first = 0);

// Marks the cards of a line-up as standing in it, and no others. Answers what a reply tells as `lock`. Refuses
// a line-up with somebody else's, or with one of them in two places.
Value lineUpLock(const TrialClub& club, const Value& lineUp, const LockType::LineUp& marks);

}  // namespace club
