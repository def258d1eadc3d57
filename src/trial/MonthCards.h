// Cards that are bought and bring a gift on each of thirty days. It waits among the day's tasks.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

inline constexpr int monthCard = 601, supremeMonthCard = 602;  // by their tasks

int daysLeft(const SampleAccount& club, int card);  // with today; 0 without a card

}  // namespace club
