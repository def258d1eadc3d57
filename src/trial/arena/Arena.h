// The trial server's arena, which has several tournaments (`arena::tournaments`).
#pragma once

#include "rules/GameRules.h"
#include "trial/TrialClub.h"

namespace club {

const arena::Tournament& requireTournament(const Value& key);

// Returns {zones, medals, teams, honours, sign, season, seasons}. `zones` has a record {score, h_score,
// seasons, champCnt} for each tournament.
Value arenaStateOf(const TrialClub& club);

int gradeStageForScore(const Value& score);

Value arenaLineUpOf(const TrialClub& club, const Value& zone);
double arenaPowerOf(const TrialClub& club, const Value& zone);

}  // namespace club
