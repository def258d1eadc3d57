// The trial server's arena, which has four tournaments.
#pragma once

#include "trial/TrialClub.h"

namespace club {

struct Tournament {
  const char *key, *medals;
  int maxCardQuality, number;
};
inline constexpr Tournament tournaments[] = {{"silver", "silverM", 3, 1},
                                             {"gold", "goldenM", 4, 2},
                                             {"black", "blackM", 5, 3},
                                             {"platinum", "platinumM", 7, 4}};
const Tournament& requireTournament(const Value& key);

// Returns {zones, medals, teams, honours, sign, season, seasons}. `zones` has a record {score, h_score,
// seasons, champCnt} for each tournament.
Value arenaStateOf(const TrialClub& club);

int gradeStageForScore(const Value& score);

Value arenaLineUpOf(const TrialClub& club, const Value& zone);
double arenaPowerOf(const TrialClub& club, const Value& zone);

}  // namespace club
