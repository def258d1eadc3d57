// The world-boss event: managers play against strong clubs and share a pool of diamonds.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::worldBoss {

inline constexpr Dialog<void(Value boss, Value sweep)> SweepResult{
    "ui/controllers/activity/content/worldBossActivity/WorldBossMatchDetailCtrl"};

inline constexpr Dialog<void(bool isManagerRanking)> Ranks{
    "ui/controllers/activity/content/worldBossActivity/WorldBossRankCtrl"},
    RankRules{"ui/controllers/activity/content/worldBossActivity/WorldBossRankRuleCtrl"};

inline constexpr Event<> WorldBossChanged{"WorldBossActivityCtrlRefreshData"},
    StatusLoaded{"WorldBossActivityStatusLoaded"};

struct EventStatus {
  Value record;  // the reply to `activityWorldBossInfo`

  double freeMatchesLeft() const;
  double price(const Value& prices) const;
  bool canChallenge() const { return !record["isGrabTime"].isTruthy(); }

  enum Pool { Closed, OpensSoon, Open, Grabbed };
  Pool pool() const;
  double diamonds() const;
  double serverMultiplierPercent() const;
  double playerMultiplierPercent() const;
};

inline constexpr Dialog<void(Value boss, Value activity, EventStatus status)> Challenge{
    "ui/controllers/activity/content/worldBossActivity/WorldBossChallengeCtrl"};

inline constexpr Endpoint activityWorldBossMatch{"activity/worldBossMatch", "opponentId"};
inline constexpr Endpoint activityWorldBossPlayerSort{"activity/worldBossPlayerSort"};
inline constexpr Endpoint activityWorldBossServerSort{"activity/worldBossServerSort"};
inline constexpr Endpoint activityWorldBossInfo{"activity/worldBossInfo"};
inline constexpr Endpoint activityWorldBossNPCInfo{"activity/worldBossNPCInfo"};
inline constexpr Endpoint activityWorldBossGrab{"activity/worldBossGrab"};
inline constexpr Endpoint activityWorldBossSweep{"activity/worldBossSweep", "opponentId"};

std::string rankText(const Value& rank);

}  // namespace club::worldBoss
