// A month card gives the player thirty gifts through a daily task.
#pragma once

#include "trial/TrialClub.h"

namespace club {

inline constexpr int daysPerMonthCard = 30;

// `taskId` is the id of the month card's daily task.
void addMonthCardGifts(const TrialClub& club, int taskId);
int monthCardGiftsLeft(const TrialClub& club, int taskId);
void deductMonthCardGift(const TrialClub& club, int taskId);

}  // namespace club
