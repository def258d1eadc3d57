// Football matches to bet on: money for a home win, a draw or a home defeat. A unit is a million.
#pragma once

#include <array>
#include <vector>

#include "features/activities/Activity.h"
#include "tessel/Screen.h"

namespace club::bets {

inline constexpr int displayUnit = 100;  // as it stands in amounts, which count ten-thousands
inline constexpr int results = 3;        // 1 win, 2 draw, 3 defeat

struct Match {
  enum Status { Before = 1, Running, Finished };  // all else is cancelled

  Value record;
  double now = 0;  // the server's time when it came

  Value id() const { return record["matchId"]; }
  Status status() const { return static_cast<Status>(record["matchStatus"].toint()); }
  double odds(int result) const;
  double staked(int result) const;  // units of the manager's own
  double totalStake() const;
  std::array<int, results> shares() const;  // of all managers' stakes, in percent
  std::string when() const;                 // what it says about its time
  double closes() const;                    // when staking ends
  double ends() const;
};

std::string oddsText(double odds);  // "2.50"

// The open ones come first, and finished ones last.
std::vector<Match> matchesOf(const activities::Activity& activity);
// So many seconds after the record came, something changes that only the server knows.
inline constexpr double minRefreshInterval = 60;
double secondsUntilNews(const activities::Activity& activity);

double maxStake();  // for one match, in money

inline constexpr Dialog<void(activities::Activity activity, Value matchId, int result)> Stake{
    "ui/controllers/activity/content/LotteryBettingCtrl"};

}  // namespace club::bets
