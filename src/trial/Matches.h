// Matches of the trial server, and their results. The mode that starts a match also handles its result.
//
//   const Value match = matchAgainst(club, tables()["LeagueTeam"]["C101"], "league");
//   return beginMatch(
//       club, server, match, [=](const PlayedMatch& played) { return applyResult(round, played); },
//       [=] { return club.pay("d", 20); });
#pragma once

#include <functional>

#include "libs/Registered.h"
#include "rules/MatchConstants.h"
#include "trial/TrialClub.h"

namespace club {

class GameServer;

// `row` is a computer club from a table. An incomplete line-up is replaced by the club's best one.
Value matchAgainst(const TrialClub& club, const Value& row, const char* type, const Value& lineUp = {});
Value matchAgainst(const TrialClub& club, const TrialClub& rival, const char* type, const Value& lineUp = {},
                   const Value& rivalLineUp = {});

Value withScaledPower(const Value& row, double factor);

struct PlayedMatch {
  Value match;
  Value statistics;
  Value request;  // has `ops`, `version`, `isGiveUp` and `isSkipped`

  double goalsFor() const { return statistics["player"]["score"].num(); }
  double goalsAgainst() const { return statistics["opponent"]["score"].num(); }
  bool isWon() const;
  Value recording() const;
};

// Unpacks the result of `PlayedMatch::recording`.
Value replayOf(const Value& recording);

// Starts a match, which costs nothing until its result arrives. So an interrupted match doesn't count, and the
// player can play it again. A match that he gives up or skips has a result.
//
// `applyResult` returns the `settlement` for the client. `charge` takes the price and the attempt, and returns
// the `cost` for the client. It is also rehearsed before the match, so it can refuse the match.
Value beginMatch(const TrialClub& club, GameServer& server, const Value& match,
                 std::function<Value(const PlayedMatch&)> applyResult, std::function<Value()> charge = {});

// From now on, the server refuses the result of the match that has begun.
void closeMatch(GameServer& server);

// If the player has too little energy, takes what is left and returns false.
bool spendEnergy(const TrialClub& club, double energy);

// Runs when the client reports the end of a match. It can add fields to `result`, the server's reply.
//
//   REGISTER(AfterMatch, [](const TrialClub& club, const PlayedMatch& played, const Value& result) { ... });
using AfterMatch = void (*)(const TrialClub& club, const PlayedMatch& played, const Value& result);

Value simulateMatch(const Value& match, const Value& operations = {});

// Simulates a match for a club. If a test has called `planResult`, returns that result instead.
Value simulateMatch(const TrialClub& club, const Value& match, const Value& operations = {});

void planResult(const TrialClub& club, int goalsFor, int goalsAgainst);

double totalPowerOf(const Value& side);      // ignores positions
double displayedPowerOf(const Value& side);  // counts footballers less if they are out of position
double displayedPowerOf(const Value& athlete, double lossPercent);

}  // namespace club
