// Matches of the trial server, and their results. The mode that starts a match also handles its result.
//
//   const Value match = matchAgainst(club, tables()["LeagueTeam"]["C101"], "league");
//   return beginMatch(club, server, match, [=](const Played& played) { return applyResult(round, played); });
#pragma once

#include <functional>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

class GameServer;

// Creates a match between the active or the given line-ups. The opponent is a row of a table with computer
// clubs, or another manager's club.
Value matchAgainst(const TrialClub& club, const Value& row, const char* type, const Value& lineUp = {});
Value matchAgainst(const TrialClub& club, const TrialClub& rival, const char* type, const Value& lineUp = {},
                   const Value& rivalLineUp = {});

// Returns a row of a computer club with its power multiplied.
Value grown(const Value& row, double times);

struct Played {
  Value match;       // the match before the start
  Value statistics;  // of "player" and "opponent"
  Value request;     // `ops`, `version`, `isGiveUp`, `isSkipped`

  double goalsFor() const { return statistics["player"]["score"].num(); }
  double goalsAgainst() const { return statistics["opponent"]["score"].num(); }
  bool isWon() const;
  Value video() const;  // store it with `version`, for `replayOf`
};

// Returns the record that replays a match. A mode stores this record as a compressed text, because the server
// checks its whole state after each request, and a match has a thousand parts.
Value replayOf(const Value& video);

// Returns the match. The result of `applyResult` reaches the client as `settlement`.
Value beginMatch(const TrialClub& club, GameServer& server, const Value& match,
                 std::function<Value(const Played&)> applyResult);

// Charges the energy for a finished match. If the player has spent too much energy since the start, takes the
// rest and returns false: the result counts, but a win earns no reward.
bool chargeEnergy(const TrialClub& club, double energy);

// Runs after every match of any mode, and may add to the reply {matchType, statistics, settlement}.
//
//   REGISTER(AfterMatch, [](const TrialClub& club, const Played& played, const Value& result) { ... });
using AfterMatch = void (*)(const TrialClub& club, const Played& played, const Value& result);

// Plays a match without showing it, and returns its statistics. Applies the user's operations, if any.
Value simulateIgnoringNextResult(const Value& match, const Value& operations = {});

// Same, but uses a result from `setNextResult` if there is one
Value simulateMatch(const TrialClub& club, const Value& match, const Value& operations = {});

// For tests: sets the result of the next match.
void setNextResult(const TrialClub& club, int goalsFor, int goalsAgainst);

double totalPowerOf(const Value& side);  // total power of the starters, even if they are out of position
// The team power that screens show. Footballers out of position count half.
double lineUpPowerOf(const Value& side);

}  // namespace club
