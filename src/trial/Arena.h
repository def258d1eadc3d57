// The arena as the trial server keeps it: four tournaments, each for cards up to a quality and with medals of
// its own. A club plays in one at a time.
#pragma once

#include "trial/TrialClub.h"

namespace club {

struct Tournament {
  const char *key, *medals;
  int maxCardQuality;  // the highest quality that may play
};
inline constexpr Tournament tournaments[] = {
    {"silver", "silverM", 3}, {"gold", "goldenM", 4}, {"black", "blackM", 5}, {"platinum", "platinumM", 7}};
size_t tournamentAt(const Value& zone);  // its place; refuses what is none

// All that is kept of a club: {zones, medals, teams, honours, sign, season, seasons}, of which `zones` has
// {score, h_score, seasons, champCnt} by tournament.
Value arenaOf(const TrialClub& club);

int arenaStageOf(const Value& score);  // of the grades

// Who plays for a club: the line-up that it saved there, or else the best who may
Value arenaLineUpOf(const TrialClub& club, const Value& zone);
double arenaPowerOf(const TrialClub& club, const Value& zone);

}  // namespace club
