// The final duel as the trial server keeps it: three teams of a club play against three of another.
#pragma once

#include <array>
#include <string>

#include "core/GameRules.h"
#include "libs/Durations.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr double peakSeason = 14 * secondsPerDay;

// A manager's three teams. They have no footballer in common.
struct DuelTeams {
  TrialClub club;  // has the cards of all three
  Value order,
      shown;      // by the names "peak1" to "peak3": the place at which a team plays, and 1 if others see it
  Value lineUps;  // with their `power`, by place

  Value lineUpAt(int place) const { return lineUps[std::to_string(place)]; }  // absent if there is no team
  double powerAt(int place) const { return lineUpAt(place)["power"].num(); }
  bool isShownAt(int place) const;
  Value record() const;  // as the client reads them
};
DuelTeams duelTeamsOf(const TrialClub& own);  // the player's
DuelTeams duelTeamsOf(const Value& pid);      // another manager's

// The order in which an attacker's teams beat most of those that he can see. Hidden teams are left to chance.
using TeamOrder = std::array<int, peak::teams>;
TeamOrder orderAgainst(const DuelTeams& defender, const DuelTeams& attacker);

struct PeakState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  static constexpr int challengesPerDay = 6;
  static constexpr double restTime = 10 * secondsPerMinute;  // between two series

  int nextId() const;

  void count(const char* what, double times = 1) const;  // today
  double challengesLeft() const;
  double secondsUntilRested() const;

  // The ranking includes the player from his first visit, but a rank counts only after his first series of a season.
  void joinRanking() const;
  int rank() const;
  bool isRanked() const { return state["isRanked"].isTrue(); }

  double pointsForRank(int rank) const;
  void earnPoints(double points) const;  // for today and the season, with the peak points that they pay
  double scoreToday() const { return state["dayScore"].num(); }
  Value rewardRowToday() const;  // of `PeakRewardNum`, for that score

  // Teams are kept by their id, `order` and `shown` by their names. `ranking` has all managers, and `scores` their
  // points in this season. `series` has what can be continued, and `past` what is over. Videos have their own ids.
  static Value loadState(const TrialClub& club);
};

// The latest series that isn't decided, as the client shows it. Absent if there is none.
Value openSeriesOf(const PeakState& at);

// The manager below the player challenges him. The stronger team wins each match.
void challengePlayer(const PeakState& at);

}  // namespace club
