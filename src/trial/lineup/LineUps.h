// A club's saved line-ups, and the locks of the cards in them
#pragma once

#include <span>

#include "libs/Value.h"
#include "rules/AccountConstants.h"

namespace club {

class TrialClub;

Value activeLineUp(const TrialClub& club);
Value findLineUp(const TrialClub& club, const Value& tid);  // absent if the player hasn't saved it

bool hasElevenStarters(const Value& lineUp);
void chooseCaptainAndTakers(const TrialClub& club, const Value& lineUp);

// Refuses an index that doesn't exist.
const LockType::LineUpLockBits& lockBitsAt(std::span<const LockType::LineUpLockBits> lockBits,
                                           const Value& index, int firstIndex = 0);

// Returns {pcid: lock} for the cards whose lock has changed.
Value updateCardLocks(const TrialClub& club, const Value& lineUp, const LockType::LineUpLockBits& lockBits);

}  // namespace club
