// Cards that are bought and bring a gift on each of thirty days. It waits among the day's tasks.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

class GameServer;

inline constexpr int monthCard = 601, supremeMonthCard = 602;  // by their tasks

int daysLeft(const SampleAccount& club, const GameServer& server, int card);  // with today; 0 without a card

}  // namespace club
