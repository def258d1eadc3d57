// Matches as the game server describes them, and what becomes of them. The mode that began a match settles
// it.
//
//   const Value match = matchAgainst(club, tables()["LeagueTeam"]["C101"], "league");
//   return beginMatch(club, server, match, [=](const Played& played) { return settle(round, played); });
#pragma once

#include <functional>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

class GameServer;

// The line-ups in use play, or those that are given, as strong as their cards are. The opponent is a row of
// any table of computer clubs, or another manager's club.
Value matchAgainst(const TrialClub& club, const Value& row, const char* type, const Value& lineUp = {});
Value matchAgainst(const TrialClub& club, const TrialClub& rival, const char* type, const Value& lineUp = {},
                   const Value& rivalLineUp = {});

// A row of any table of computer clubs, so many times as strong
Value grown(const Value& row, double times);

struct Played {
  Value match;       // as it began
  Value statistics;  // of "player" and "opponent"
  Value request;     // `ops`, `version`, `isGiveUp`, `isSkipped`

  double goalsFor() const { return statistics["player"]["score"].num(); }
  double goalsAgainst() const { return statistics["opponent"]["score"].num(); }
  bool isWon() const;
  Value video() const;  // to be kept with `version`, for `replayOf`
};

// The record that shows a match again. A mode keeps it as a short text: all that the server remembers is
// looked through with every answer, and a match has a thousand parts.
Value replayOf(const Value& video);

// Answers the match. What `settle` answers reaches the client as `settlement`.
Value beginMatch(const TrialClub& club, GameServer& server, const Value& match,
                 std::function<Value(const Played&)> applyResult);

// Takes the energy that a match has cost, by its end. Whoever has spent it elsewhere meanwhile gives what he has left
// and keeps his result, but a win brings him nothing: then this is false.
bool chargeEnergy(const TrialClub& club, double energy);

// What comes of each match, whatever mode it was of. It may add to what the client gets: {matchType,
// statistics, settlement}.
//
//   REGISTER(AfterMatch, [](const TrialClub& club, const Played& played, const Value& result) { ... });
using AfterMatch = void (*)(const TrialClub& club, const Played& played, const Value& result);

// The same match without anybody who watches: its statistics. With `operations` of a user it goes as he
// played it, and on by itself.
Value simulateFull(const Value& match, const Value& operations = {});

// The same, unless its end is decided
Value simulateMatch(const TrialClub& club, const Value& match, const Value& operations = {});

// For tests: the next match ends so, whatever was played.
void setNextResult(const TrialClub& club, int goalsFor, int goalsAgainst);

double powerOf(const Value& side);  // of its starters, wherever they play
// The team power that the screens show: who plays out of his position counts half.
double lineUpPowerOf(const Value& side);

}  // namespace club
