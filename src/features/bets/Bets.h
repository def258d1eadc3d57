// Football matches to bet on. Stakes are in units of one million.
#pragma once

#include <array>
#include <vector>

#include "core/GameRules.h"
#include "features/activities/Activity.h"
#include "tessel/Screen.h"

namespace club::bets {

inline constexpr int tenThousandsPerMillion = 100;  // texts expect amounts in units of ten thousand

struct Match {
  enum Status { Before = 1, Running, Finished };  // any other value means a cancelled match

  Value record;
  double now = 0;  // the server's time when the record arrived

  Value id() const { return record["matchId"]; }
  Status status() const { return static_cast<Status>(record["matchStatus"].toint()); }
  double odds(int result) const;
  double staked(int result) const;  // the player's stake, in millions
  double totalStake() const;
  std::array<int, resultCount> shares() const;  // percentage of all stakes, by result
  std::string when() const;                     // status text, such as the time until betting ends
  double closes() const;                        // when betting ends
  double ends() const;
};

std::string oddsText(double odds);  // "2.50"

// Open matches come first, and finished matches last.
std::vector<Match> matchesOf(const activities::Activity& activity);
// `secondsUntilUpdate` returns the time until the next known change, but at least 1 and at most 10 minutes.
inline constexpr double minRefreshSeconds = 60;
double secondsUntilUpdate(const activities::Activity& activity);

double maxStake();  // for one match, in single units instead of millions

inline constexpr Dialog<void(activities::Activity activity, Value matchId, int result)> Stake{
    "ui/controllers/activity/content/LotteryBettingCtrl"};

}  // namespace club::bets
