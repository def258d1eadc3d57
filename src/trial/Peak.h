// The peak series as the trial server keeps it: three teams against three, for points, a rank and what they
// pay.
#pragma once

#include "libs/Durations.h"
#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {

// Another manager brings two teams only, hides the second, and is `told` the same of both.
constexpr int theirTeams = 2;
Value peakTeamsOf(const Value& told);

struct Summit {
  SampleAccount club;
  GameServer& server;
  Value state = rememberedOf(club);

  static constexpr int challengesADay = 6;
  static constexpr double rest = 10 * aMinute;  // between two series

  int next() const;  // a new id, and chance that goes round

  void count(const char* what, double times = 1) const;  // today
  double scoreOfToday() const;
  Value stepOfToday() const;  // what that score pays, of `PeakRewardNum`
  double challengesLeft() const;
  double untilRested() const;

  Value teamAt(int place) const;  // as the manager has ordered them

  // Teams by their id, `order` and `shown` by their names; `score` is that of the season. Series that aren't
  // over stand in `series`, the others in `past`; the games' videos have ids of their own.
  static Value rememberedOf(const SampleAccount& club);
};

}  // namespace club
