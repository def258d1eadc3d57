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

// Sets `marks` on the cards in a line-up, and removes them from all other cards. Returns the reply's `lock`
// field. Refuses other managers' cards and duplicates.
Value updateLineUpLocks(const TrialClub& club, const Value& lineUp, const LockType::LineUpLockBits& marks);

}  // namespace club
