// The peak series as the trial server keeps it: three teams against three, for points, a rank and what they
// pay.
#pragma once

#include "libs/Durations.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

// Another manager brings two teams only, hides the second, and is `reply` the same of both.
constexpr int opponentTeamCount = 2;
Value peakTeamsOf(const Value& reply);

struct PeakState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  static constexpr int challengesPerDay = 6;
  static constexpr double restTime = 10 * secondsPerMinute;  // between two series

  int nextId() const;  // a new id, and chance that goes round

  void count(const char* what, double times = 1) const;  // today
  double scoreToday() const;
  Value rewardRowToday() const;  // what that score pays, of `PeakRewardNum`
  double challengesLeft() const;
  double secondsUntilRested() const;

  Value teamAt(int index) const;  // as the manager has ordered them

  // Teams by their id, `order` and `shown` by their names; `score` is that of the season. Series that aren't
  // over stand in `series`, the others in `past`; the games' videos have ids of their own.
  static Value loadState(const TrialClub& club);
};

}  // namespace club
