// Cards that are bought and bring a gift on each of thirty days. It waits among the day's tasks.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

inline constexpr int monthCard = 601, supremeMonthCard = 602;  // by their tasks
inline constexpr int daysOfCard = 30;

void startCard(const SampleAccount& club, int card);  // it goes on where one that he has ends
int daysLeft(const SampleAccount& club, int card);    // with today; 0 without a card

}  // namespace club
