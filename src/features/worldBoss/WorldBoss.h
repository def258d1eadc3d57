// The world boss: clubs too strong for anybody, which all managers challenge again and again. Each match
// brings points to the manager and his server, and diamonds to the server's pool. When the pool opens,
// everybody may grab a share, which grows with both ranks.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::worldBoss {

inline constexpr Dialog<void(Value boss, Value rush)> SweepResult{
    "ui/controllers/activity/content/worldBossActivity/WorldBossMatchDetailCtrl"};

// The managers' ranks, or those of the servers
inline constexpr Dialog<void(bool ofManagers)> Ranks{
    "ui/controllers/activity/content/worldBossActivity/WorldBossRankCtrl"},
    RankRules{"ui/controllers/activity/content/worldBossActivity/WorldBossRankRuleCtrl"};

// Something has changed of which only the server knows the whole.
inline constexpr Event<> Changed{"WorldBossActivityCtrlRefreshData"};

// How the manager stands, as the server has told it last
struct BossStatus {
  Value record;

  double tries() const;                     // those that cost nothing
  double price(const Value& prices) const;  // of the next one, once those are used up
  bool canChallenge() const { return !record["isGrabTime"].isTrue(); }

  enum Pool { Closed, Will, Proceed, Over };  // `Will` open, is open, was grabbed from
  Pool pool() const;
  double diamonds() const;  // what the pool holds, or gives him
  double serverShare() const;
  double ownShare() const;  // both in percent
};

inline constexpr Dialog<void(Value boss, Value activity, BossStatus standing)> Challenge{
    "ui/controllers/activity/content/worldBossActivity/WorldBossChallengeCtrl"};

// By the last band, which reaches to the end, whoever has no rank
double poolShare(const char* bands, const Value& rank);
inline constexpr const char *managerRankTable = "WorldBossSingleRank",
                            *serverRankTable = "WorldBossSeverRank";

std::string rankText(const Value& rank);

}  // namespace club::worldBoss
