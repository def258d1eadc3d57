// A season of the league as the trial server plays it: eight clubs of a level play each other twice. Only the
// results are kept; table and boards are worked out from them.
#pragma once

#include <vector>

#include "core/GameRules.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int leagueRounds = 2 * (league::clubs - 1);
inline constexpr int SeasonRunning = 0, PrizePending = 1, SeasonOver = 2;  // `isFinal`

// {level, rounds, round, sponsor, fee, wins, income, isFinal, free, next}. The first season begins when
// somebody asks.
Value leagueOf(const TrialClub& club);
void beginSeason(const TrialClub& club, const Value& league, int level);
double earn(const TrialClub& club, const Value& league, double money);

Value ownId(const TrialClub& club);
bool isOwn(const TrialClub& club, const Value& id);
int levelFor(double power);  // the highest one in which a club can win something
std::vector<Value> clubsOf(const TrialClub& club, int level);

Value fixtureOf(const Value& round, const Value& id);
Value opponentIn(const TrialClub& club, const Value& fixture);  // his row, as strong as the fixture says
void playOtherMatches(const TrialClub& club, const Value& round, int number);

Value standingsOf(const TrialClub& club, const Value& league);
Value standingOf(const TrialClub& club, const Value& league);    // the own one
int leaguePosition(const TrialClub& club, const Value& league);  // -1 before the first round
Value bestPlayers(const TrialClub& club, const Value& league, bool scorers);

// How many matches are left today, and what more of them cost
Value leagueMatchesOf(const TrialClub& club);
double leagueMatchesForSale(const TrialClub& club);  // today

}  // namespace club
