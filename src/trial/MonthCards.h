// Month cards bring thirty gifts, one per day. The gift is one of the daily tasks. A day on which the player
// doesn't collect the gift isn't used up.
#pragma once

#include "trial/TrialClub.h"

namespace club {

inline constexpr int daysPerCard = 30;

// `card` is the id of the card's daily task.
void startCard(const TrialClub& club, int card);  // extends a card that is still active
int daysLeft(const TrialClub& club, int card);    // 0 without a card
void useDay(const TrialClub& club, int card);

}  // namespace club
