// Cards that are bought and bring thirty gifts, one a day. It waits among the day's tasks: a day on which he doesn't
// take it is none of the card's.
#pragma once

#include "trial/TrialClub.h"

namespace club {

inline constexpr int daysPerCard = 30;

// Each goes by its task.
void startCard(const TrialClub& club, int card);  // it goes on where one that he has ends
int daysLeft(const TrialClub& club, int card);    // 0 without a card
void useDay(const TrialClub& club, int card);

}  // namespace club
