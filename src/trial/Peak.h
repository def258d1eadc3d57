// The trial server's final duel: a club's three teams play against the three teams of another club.
#pragma once

#include <array>
#include <string>

#include "core/GameRules.h"
#include "libs/Durations.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr double peakSeasonDuration = 14 * secondsPerDay;

// A manager's three teams, which have no footballers in common
struct DuelTeams {
  TrialClub club;
  // `order` has the number of the match that each team plays. `shown` has 1 for each team that other managers
  // can see. Both have the keys "peak1" to "peak3".
  Value order, shown;
  Value lineUps;

  Value lineUpInGame(int game) const { return lineUps[std::to_string(game)]; }
  double powerInGame(int game) const { return lineUpInGame(game)["power"].num(); }
  bool isTeamVisibleInGame(int game) const;
  Value record() const;
};
DuelTeams duelTeamsOf(const TrialClub& club);
DuelTeams duelTeamsOf(const Value& pid);

// Returns the order in which the attacker's teams should win the most matches. A match against a hidden team
// counts as half a win.
using TeamOrder = std::array<int, peak::teams>;
TeamOrder bestAttackOrder(const DuelTeams& defender, const DuelTeams& attacker);

struct PeakState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  static constexpr int challengesPerDay = 6;
  static constexpr double breakDuration = 10 * secondsPerMinute;  // between two series

  int nextUniqueNumber() const;

  void count(const char* counterName, double times = 1) const;
  double challengesLeft() const;
  double secondsUntilBreakEnds() const;

  // Adds the player to the ranking on the first visit. Until the player's first series of a season,
  // `isRanked` returns false, and `rank` is provisional.
  void joinRanking() const;
  int rank() const;
  bool isRanked() const { return state["isRanked"].isTrue(); }

  double pointsForRank(int rank) const;
  void earnPoints(double points) const;
  double scoreToday() const { return state["dayScore"].num(); }
  Value rewardRowToday() const;

  // In the returned record, `teams` has the line-ups by team id. `order` and `shown` are as in `DuelTeams`.
  // `ranking` lists all managers, and `scores` has their points in this season. `series` has the unfinished
  // series, and `past` the finished ones.
  static Value loadState(const TrialClub& club);
};

Value unfinishedSeriesOf(const PeakState& peakState);

// Simulates a challenge by the manager ranked just below the player. The stronger team wins each match.
void simulateIncomingChallenge(const PeakState& peakState);

}  // namespace club
