// The world boss: a few strong clubs that all managers challenge again and again. Each match adds diamonds to
// the server's pool. When the pool opens, all managers can collect a share. The share depends on the ranks of
// the manager and of the server.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::worldBoss {

inline constexpr Dialog<void(Value boss, Value rush)> SweepResult{
    "ui/controllers/activity/content/worldBossActivity/WorldBossMatchDetailCtrl"};

inline constexpr Dialog<void(bool ofManagers)> Ranks{
    "ui/controllers/activity/content/worldBossActivity/WorldBossRankCtrl"},
    RankRules{"ui/controllers/activity/content/worldBossActivity/WorldBossRankRuleCtrl"};

inline constexpr Event<> WorldBossChanged{"WorldBossActivityCtrlRefreshData"};

struct BossStatus {
  Value record;

  double tries() const;  // free matches left
  double price(const Value& prices) const;
  bool canChallenge() const { return !record["isGrabTime"].isTrue(); }

  enum Pool { Closed, OpensSoon, Open, Grabbed };
  Pool pool() const;
  // Returns the whole pool until it opens, then the server's share, and finally what the player collected.
  double diamonds() const;
  double serverSharePercent() const;
  double playerSharePercent() const;
};

inline constexpr Dialog<void(Value boss, Value activity, BossStatus standing)> Challenge{
    "ui/controllers/activity/content/worldBossActivity/WorldBossChallengeCtrl"};

// `table` is one of the tables below. Without a rank, returns the share of the lowest ranks.
double poolSharePercent(const char* table, const Value& rank);
inline constexpr const char *managerShareTable = "WorldBossSingleRank",
                            *serverShareTable = "WorldBossSeverRank";

std::string rankText(const Value& rank);

}  // namespace club::worldBoss
