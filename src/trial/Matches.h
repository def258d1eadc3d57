// Matches of the trial server, and their results. The mode that starts a match also handles its result.
//
//   const Value match = matchAgainst(club, tables()["LeagueTeam"]["C101"], "league");
//   return beginMatch(club, server, match,
//                     [=](const PlayedMatch& played) { return applyResult(round, played); });
#pragma once

#include <functional>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

class GameServer;

// Creates a match against a computer club, which is a row from a table, or against another manager's club. By
// default, clubs play with their active line-up. If it is incomplete, they play with their best line-up.
Value matchAgainst(const TrialClub& club, const Value& row, const char* type, const Value& lineUp = {});
Value matchAgainst(const TrialClub& club, const TrialClub& rival, const char* type, const Value& lineUp = {},
                   const Value& rivalLineUp = {});

// Returns a copy of a computer club's row with `times` its power.
Value withPowerTimes(const Value& row, double times);

struct PlayedMatch {
  Value match;  // before the kick-off
  Value statistics;
  Value request;  // has `ops`, `version`, `isGiveUp` and `isSkipped`

  double goalsFor() const { return statistics["player"]["score"].num(); }
  double goalsAgainst() const { return statistics["opponent"]["score"].num(); }
  bool isWon() const;
  Value recording() const;
};

// Unpacks a recording made by `PlayedMatch::recording`. Recordings are stored as compressed text, because the
// server checks its whole state for changes after each request.
Value replayOf(const Value& recording);

// Prepares the server for the result of a match, and returns `match` for the reply. When the client reports
// the end of the match, the server calls `applyResult`, and sends the returned value as `settlement`.
Value beginMatch(const TrialClub& club, GameServer& server, const Value& match,
                 std::function<Value(const PlayedMatch&)> applyResult);

// Charges the energy for a finished match. Returns false if the player no longer has enough energy. In that
// case, the result still counts, but a win earns no reward.
bool chargeEnergy(const TrialClub& club, double energy);

// Runs after every match in every mode. It can add fields to `result`, which is sent to the client.
//
//   REGISTER(AfterMatch, [](const TrialClub& club, const PlayedMatch& played, const Value& result) { ... });
using AfterMatch = void (*)(const TrialClub& club, const PlayedMatch& played, const Value& result);

Value simulateMatch(const Value& match, const Value& operations = {});

// Simulates a match for a club. If a test has called `setNextResult`, returns that result instead.
Value simulateMatch(const TrialClub& club, const Value& match, const Value& operations = {});

void setNextResult(const TrialClub& club, int goalsFor, int goalsAgainst);

double totalPowerOf(const Value& side);  // counts all starters fully, even out of position
// Returns the power that screens show. Footballers out of position count half.
double displayedPowerOf(const Value& side);

}  // namespace club
