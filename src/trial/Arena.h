// The trial server's arena: four tournaments, each with its own maximum card quality and its own medals. A
// club plays in one tournament at a time.
#pragma once

#include "trial/TrialClub.h"

namespace club {

struct Tournament {
  const char *key, *medals;
  int maxCardQuality;
};
inline constexpr Tournament tournaments[] = {
    {"silver", "silverM", 3}, {"gold", "goldenM", 4}, {"black", "blackM", 5}, {"platinum", "platinumM", 7}};
size_t tournamentIndex(const Value& zone);  // refuses unknown names

// The club's arena state: {zones, medals, teams, honours, sign, season, seasons}. `zones` has a record
// {score, h_score, seasons, champCnt} for each tournament.
Value arenaStateOf(const TrialClub& club);

int arenaStageOf(const Value& score);  // `stage` in the highest row of `ArenaGrade` that this score reaches

// Returns the saved line-up for a tournament, or the best allowed cards if none is saved
Value arenaLineUpOf(const TrialClub& club, const Value& zone);
double arenaPowerOf(const TrialClub& club, const Value& zone);

}  // namespace club
