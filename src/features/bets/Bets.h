// Football matches to bet on. The player bets on a home win, a draw or an away win. Stakes are in units of
// one million.
#pragma once

#include <array>
#include <vector>

#include "core/GameRules.h"
#include "features/activities/Activity.h"
#include "tessel/Screen.h"

namespace club::bets {

inline constexpr int tenThousandsPerMillion = 100;  // a unit is a million; texts count in ten thousands

struct Match {
  enum Status { Before = 1, Running, Finished };  // all other values mean that the match was cancelled

  Value record;
  double now = 0;  // the server's time when the record arrived

  Value id() const { return record["matchId"]; }
  Status status() const { return static_cast<Status>(record["matchStatus"].toint()); }
  double odds(int result) const;
  double staked(int result) const;  // the player's stake, in units
  double totalStake() const;
  std::array<int, resultCount> shares() const;  // share of each result in all stakes, in percent
  std::string when() const;  // such as the time until betting ends, or since the match ended
  double closes() const;     // time at which betting ends
  double ends() const;
};

std::string oddsText(double odds);  // "2.50"

// Open matches come first, and finished matches last.
std::vector<Match> matchesOf(const activities::Activity& activity);
// Seconds until the record should be requested again: until the next known change, but at least 1 and at most
// 10 minutes
inline constexpr double minRefreshSeconds = 60;
double secondsUntilUpdate(const activities::Activity& activity);

double maxStake();  // for one match, in money

inline constexpr Dialog<void(activities::Activity activity, Value matchId, int result)> Stake{
    "ui/controllers/activity/content/LotteryBettingCtrl"};

}  // namespace club::bets
