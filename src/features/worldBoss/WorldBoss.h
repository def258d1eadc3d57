// The world boss: a few strong clubs that all managers challenge again and again. Each match earns points for
// the manager and his server, and diamonds for the server's pool. When the pool opens, every manager can
// collect a share. The share depends on the ranks of the manager and of the server.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::worldBoss {

inline constexpr Dialog<void(Value boss, Value rush)> SweepResult{
    "ui/controllers/activity/content/worldBossActivity/WorldBossMatchDetailCtrl"};

// The ranking of managers or of servers
inline constexpr Dialog<void(bool ofManagers)> Ranks{
    "ui/controllers/activity/content/worldBossActivity/WorldBossRankCtrl"},
    RankRules{"ui/controllers/activity/content/worldBossActivity/WorldBossRankRuleCtrl"};

// Sent when the manager's status has changed. Listeners must request the new status, because only the server
// knows it.
inline constexpr Event<> Changed{"WorldBossActivityCtrlRefreshData"};

// The manager's status from the latest reply
struct BossStatus {
  Value record;

  double tries() const;                     // free matches left
  double price(const Value& prices) const;  // price of the next match if no free matches are left
  bool canChallenge() const { return !record["isGrabTime"].isTrue(); }

  enum Pool { Closed, OpensSoon, Open, Grabbed };
  Pool pool() const;
  double diamonds() const;  // diamonds in the pool; after collecting, the player's own share
  double serverSharePercent() const;
  double ownSharePercent() const;
};

inline constexpr Dialog<void(Value boss, Value activity, BossStatus standing)> Challenge{
    "ui/controllers/activity/content/worldBossActivity/WorldBossChallengeCtrl"};

// A manager without a rank gets the share of the last ranks, which have no lower limit.
double poolSharePercent(const char* table, const Value& rank);
inline constexpr const char *managerShareTable = "WorldBossSingleRank",
                            *serverShareTable = "WorldBossSeverRank";

std::string rankText(const Value& rank);

}  // namespace club::worldBoss
