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

// A manager's three teams, which have no footballer in common
struct DuelTeams {
  TrialClub club;  // has the cards of all three teams
  // The keys are "peak1" to "peak3". `order` contains each team's position in the duel, and `shown` is 1 if
  // other managers can see the team.
  Value order, shown;
  Value lineUps;  // line-ups by position in the duel, with their `power`

  Value lineUpAt(int place) const { return lineUps[std::to_string(place)]; }  // absent if there is no team
  double powerAt(int place) const { return lineUpAt(place)["power"].num(); }
  bool isShownAt(int place) const;
  Value record() const;  // in the client's format
};
DuelTeams duelTeamsOf(const TrialClub& own);  // the player's teams
DuelTeams duelTeamsOf(const Value& pid);      // another manager's teams

// Returns the order in which the attacker's teams are expected to win most matches. A match against a hidden
// team counts as half a win.
using TeamOrder = std::array<int, peak::teams>;
TeamOrder bestAttackOrder(const DuelTeams& defender, const DuelTeams& attacker);

struct PeakState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  static constexpr int challengesPerDay = 6;
  static constexpr double restTime = 10 * secondsPerMinute;  // between two series

  int nextSeriesNumber() const;

  void count(const char* what, double times = 1) const;  // adds to today's count
  double challengesLeft() const;
  double secondsUntilRested() const;

  // Adds the player to the ranking at the first visit. The rank is valid only after the player's first series
  // of a season.
  void joinRanking() const;
  int rank() const;
  bool isRanked() const { return state["isRanked"].isTrue(); }

  double pointsForRank(int rank) const;
  // adds to the scores of the day and the season, and to the peak points that the player can collect
  void earnPoints(double points) const;
  double scoreToday() const { return state["dayScore"].num(); }
  Value rewardRowToday() const;  // the row of `PeakRewardNum` for today's score

  // In the state, `teams` has team ids as keys, and `order` and `shown` have team names. `ranking` lists all
  // managers, and `scores` has their points in this season. `series` contains unfinished series, and `past`
  // finished ones. `videos` have their own ids.
  static Value loadState(const TrialClub& club);
};

// Returns the latest unfinished series in the client's format, or an absent value
Value openSeriesOf(const PeakState& at);

// Simulates a challenge by the next manager below the player. The stronger team wins each match.
void challengePlayer(const PeakState& at);

}  // namespace club
