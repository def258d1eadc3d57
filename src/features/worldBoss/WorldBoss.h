// The world boss: a few strong clubs that all managers challenge again and again. Each match earns points for
// the manager and his server, and diamonds for the server's pool. When the pool opens, every manager can
// collect a share. The share depends on the ranks of the manager and of the server.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::worldBoss {

inline constexpr Dialog<void(Value boss, Value rush)> SweepResult{
    "ui/controllers/activity/content/worldBossActivity/WorldBossMatchDetailCtrl"};

// The rankings of managers or servers, and the rules of these rankings
inline constexpr Dialog<void(bool ofManagers)> Ranks{
    "ui/controllers/activity/content/worldBossActivity/WorldBossRankCtrl"},
    RankRules{"ui/controllers/activity/content/worldBossActivity/WorldBossRankRuleCtrl"};

// Sent when the manager's status has changed. The page then requests the new status, because only the server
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
  // Before the pool opens, returns all its diamonds. Then returns only the part for the player's server, and
  // after collecting, the player's own share.
  double diamonds() const;
  double serverSharePercent() const;
  double ownSharePercent() const;
};

inline constexpr Dialog<void(Value boss, Value activity, BossStatus standing)> Challenge{
    "ui/controllers/activity/content/worldBossActivity/WorldBossChallengeCtrl"};

// Returns the percentage for a rank from one of the two tables below. Without a rank, returns the percentage
// of the last ranks, which have no lower limit.
double poolSharePercent(const char* table, const Value& rank);
inline constexpr const char *managerShareTable = "WorldBossSingleRank",
                            *serverShareTable = "WorldBossSeverRank";

std::string rankText(const Value& rank);

}  // namespace club::worldBoss
