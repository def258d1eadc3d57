// A season of the trial server's league: eight clubs play each other twice. Only the fixtures and their
// results are stored. The table and the rankings are computed from them.
#pragma once

#include <vector>

#include "core/GameRules.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int leagueRoundCount = 2 * (league::clubs - 1);
inline constexpr int SeasonRunning = 0, PrizePending = 1, SeasonOver = 2;  // values of `isFinal`

// Returns {level, rounds, round, sponsor, fee, wins, income, isFinal, free, next}. The first call starts the
// first season.
Value leagueStateOf(const TrialClub& club);
void beginSeason(const TrialClub& club, const Value& league, int level);
double earn(const TrialClub& club, const Value& league, double money);

Value ownClubId(const TrialClub& club);
bool isOwnClub(const TrialClub& club, const Value& id);
int leagueLevelFor(double power);  // the highest level whose clubs aren't too strong for this power
std::vector<Value> leagueClubsAt(const TrialClub& club, int level);

Value fixtureOf(const Value& round, const Value& id);
// Returns the opponent's row, with the power that is stored in the fixture
Value opponentIn(const TrialClub& club, const Value& fixture);
void playOtherMatches(const TrialClub& club, const Value& round, int number);

Value standingsOf(const TrialClub& club, const Value& league);
Value ownStanding(const TrialClub& club, const Value& league);   // the player's row in the table
int leaguePosition(const TrialClub& club, const Value& league);  // -1 before the first round
Value bestFootballers(const TrialClub& club, const Value& league, bool byGoals);

// Returns how many league matches the player has left, and the prices of extra matches
Value remainingLeagueMatches(const TrialClub& club);
double purchasableMatchCount(const TrialClub& club);  // number of matches that can still be bought today

}  // namespace club
