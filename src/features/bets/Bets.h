// Football matches on which the player can bet in-game money
#pragma once

#include <array>
#include <vector>

#include "features/activities/Activity.h"
#include "rules/GameRules.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::bets {

inline constexpr int tenThousandsPerMillion = 100;

struct Match {
  enum Status { Before = 1, Running, Finished };  // any other value means a cancelled match

  Value record;
  double now = 0;  // the server's time when it sent the record

  Value id() const { return record["matchId"]; }
  Status status() const { return static_cast<Status>(record["matchStatus"].toint()); }
  double odds(int result) const;
  double stake(int result) const;  // in millions
  double totalStakeInMillions() const;
  std::array<int, resultCount> shares() const;
  std::string timeText() const;
  double bettingEndsAt() const;
  double endsAt() const;
};

std::string oddsText(double odds);  // such as "2.50"

std::vector<Match> matchesOf(const activities::Activity& activity);
inline constexpr double minSecondsBetweenUpdates = 60;
double secondsFromReplyToUpdate(const activities::Activity& activity);

double maxStakePerMatch();  // in single units of money, unlike `Match::stake`

inline constexpr Dialog<void(activities::Activity activity, Value matchId, int result)> Stake{
    "ui/controllers/activity/content/LotteryBettingCtrl"};

inline constexpr Endpoint lotteryStake{"lottery/stake", "matchId", "stakeNumber", "matchResult",
                                       optional("stakeType")};
inline constexpr Endpoint lotteryHistory{"lottery/history"};
inline constexpr Endpoint lotteryBonus{"lottery/bonus", "matchId"};

}  // namespace club::bets
