// A month card gives the player thirty gifts through a daily task.
#pragma once

#include "trial/TrialClub.h"

namespace club {

inline constexpr int daysPerMonthCard = 30;

// `card` is the id of the month card's daily task.
void startMonthCard(const TrialClub& club, int card);
int monthCardDaysLeft(const TrialClub& club, int card);
void useMonthCardDay(const TrialClub& club, int card);

}  // namespace club
