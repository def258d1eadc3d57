// The trial server's final duel: a club's three teams play against the three teams of another club.
#pragma once

#include <array>
#include <string>

#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr double peakSeasonDuration = 14 * secondsPerDay;

// A manager's three teams, which have no footballers in common
struct DuelEntrant {
  TrialClub club;
  // `order` and `shown` are keyed by team, and `lineUps` by game.
  Value order, shown;
  Value lineUps;

  Value lineUpInGame(int game) const { return lineUps[std::to_string(game)]; }
  double powerInGame(int game) const { return lineUpInGame(game)["power"].num(); }
  bool isTeamVisibleInGame(int game) const;
  Value record() const;
};
DuelEntrant duelEntrantOf(const TrialClub& club);
DuelEntrant duelEntrantOf(const Value& pid);

using TeamOrder = std::array<int, peak::teamCount>;
// Returns the attacker's best order against the teams that he can see.
TeamOrder bestAttackOrder(const DuelEntrant& defender, const DuelEntrant& attacker);

// `table` contains rewards for bands of ranks. The last band has no end, so its `high` is 0.
Value peakRowForRank(const char* table, int rank);

struct PeakState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  static constexpr int challengesPerDay = 6;
  static constexpr double breakDuration = 10 * secondsPerMinute;

  int nextUniqueNumber() const;

  Value today() const;
  void count(const char* counterName, double times = 1) const;
  double challengesLeft() const;
  double secondsUntilBreakEnds() const;

  void ensureRanking() const;
  int rank() const;
  bool hasPlayedThisSeason() const { return state["isRanked"].isTruthy(); }

  static double hourlyScoreForRank(int rank) { return peakRowForRank("PeakReward", rank)["peakCount"].num(); }
  void addScore(double points) const;
  double scoreToday() const { return state["dayScore"].num(); }
  Value rewardRowToday() const;

  static Value loadState(const TrialClub& club);
};

Value latestUnfinishedSeriesOf(const PeakState& peakState);

// Simulates a challenge by the manager ranked just below the player. The stronger team wins each match.
void simulateIncomingChallenge(const PeakState& peakState);

}  // namespace club
