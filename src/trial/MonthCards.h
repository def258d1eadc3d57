// Month cards bring thirty gifts, one per day. The gift is one of the daily tasks. A day on which the player
// doesn't collect the gift isn't used up.
#pragma once

#include "trial/TrialClub.h"

namespace club {

inline constexpr int daysPerMonthCard = 30;

// `card` is the id of the card's daily task.
void startMonthCard(const TrialClub& club, int card);    // extends a card that is still active
int monthCardDaysLeft(const TrialClub& club, int card);  // 0 without a card
void useMonthCardDay(const TrialClub& club, int card);

}  // namespace club
