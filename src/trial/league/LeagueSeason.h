// A season of the trial server's league, in which eight clubs play each other twice.
#pragma once

#include <vector>

#include "rules/GameRules.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int leagueRoundCount = 2 * (league::clubsPerLeague - 1);

// Starts the first season if there is none yet.
Value leagueStateOf(const TrialClub& club);
bool isLeagueUnlocked(const TrialClub& club);
void beginSeason(const TrialClub& club, const Value& league, int level);
double earn(const TrialClub& club, const Value& league, double money);  // returns `money`

Value clubIdOf(const TrialClub& club);
bool isOwnClub(const TrialClub& club, const Value& id);
int leagueLevelFor(double power);
std::vector<Value> leagueClubIds(const Value& league);  // ids of this season's clubs

Value fixtureOf(const Value& round, const Value& id);
Value opponentOf(const TrialClub& club, const Value& fixture);
// Call this during a season, because a young club can double its power within days.
void strengthenRivals(const TrialClub& club, const Value& league);
void playOtherMatches(const TrialClub& club, const Value& round);

Value standingsOf(const TrialClub& club, const Value& league);
Value ownStanding(const TrialClub& club, const Value& league);
int leagueTableIndex(const TrialClub& club, const Value& league);  // -1 before the first round

enum class RankedBy : uint8_t { Goals, Assists };
Value bestFootballers(const TrialClub& club, const Value& league, RankedBy rankedBy);

Value leagueMatchAllowance(const TrialClub& club);

}  // namespace club
