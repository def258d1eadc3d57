#pragma once

#include <span>

#include "core/AccountConstants.h"
#include "libs/Value.h"

namespace club {

class TrialClub;

Value activeLineUp(const TrialClub& club);

void chooseCaptainAndTakers(const TrialClub& club, const Value& lineUp);

const LockType::LineUpLockBits& lockBitsAt(std::span<const LockType::LineUpLockBits> lockBits,
                                           const Value& index, int first = 0);

// Sets `lockBits` on the cards in a line-up, and clears them on all other cards. Returns the changed locks
// for the reply. Refuses cards that the club doesn't own, and cards that appear twice.
Value updateLineUpLocks(const TrialClub& club, const Value& lineUp, const LockType::LineUpLockBits& lockBits);

}  // namespace club
