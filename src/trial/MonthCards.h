// A month card gives thirty gifts, one per day, as a daily task. Each day on which the player doesn't collect
// one extends the card by a day.
#pragma once

#include "trial/TrialClub.h"

namespace club {

inline constexpr int daysPerMonthCard = 30;

// `card` is the id of the card's daily task.
void startMonthCard(const TrialClub& club, int card);
int monthCardDaysLeft(const TrialClub& club, int card);
void useMonthCardDay(const TrialClub& club, int card);

}  // namespace club
