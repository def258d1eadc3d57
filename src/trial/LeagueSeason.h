// A season of the league as the trial server plays it: eight clubs of a level play each other twice. Only the
// results are kept; table and boards are worked out from them.
#pragma once

#include <vector>

#include "core/GameRules.h"
#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {

inline constexpr int leagueRounds = 2 * (league::clubs - 1);
inline constexpr int SeasonRuns = 0, PrizeWaits = 1, SeasonOver = 2;  // `isFinal`

// {level, rounds, round, sponsor, fee, wins, income, isFinal, free, next}. The first season begins when
// somebody asks.
Value leagueOf(const SampleAccount& club);
void beginSeason(const SampleAccount& club, const Value& league, int level);
double earn(const SampleAccount& club, const Value& league, double money);

Value ownId(const SampleAccount& club);
bool isOwn(const SampleAccount& club, const Value& id);
int levelFor(double power);  // the highest one in which a club can win something
std::vector<Value> clubsOf(const SampleAccount& club, int level);

Value fixtureOf(const Value& round, const Value& id);
Value rivalIn(const SampleAccount& club, const Value& fixture);  // his row, as strong as the fixture says
void playOthers(const SampleAccount& club, const Value& round, int number);

Value standingsOf(const SampleAccount& club, const Value& league);
Value standingOf(const SampleAccount& club, const Value& league);  // the own one
int placeOf(const SampleAccount& club, const Value& league);       // -1 before the first round
Value bestOf(const SampleAccount& club, const Value& league, bool scorers);

// How many matches are left today, and what more of them cost
Value leagueMatchesOf(const SampleAccount& club);
double leagueMatchesForSale(const SampleAccount& club);  // today

}  // namespace club
