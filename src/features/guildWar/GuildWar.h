// Wars between guilds. In each round, a guild attacks one opponent and is attacked by another.
#pragma once

#include <functional>
#include <vector>

#include "core/EventSystem.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "rules/GameRules.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::guildWar {

// In the state PREFINISH, a war is over and the guild can sign up for the next one.
namespace State {
inline constexpr int NOT_SIGNED = 0, SIGNED = 10, GROUPING = 20, PREPARE = 30, FIGHTING = 40, FINISHED = 50;
}  // namespace State

// ---- Replies ----

struct WarStatus {
  Value record;

  int state() const { return record["state"].toint(); }
  Value period() const { return record["period"]; }
  Value level() const { return record["level"]; }
  int round() const { return record["round"].toint(); }
};

struct Guard {
  Value record;

  bool exists() const { return record.has("name"); }
  int lostDefenceCount() const { return record["seizeCnt"].toint(); }
  bool isCaptured() const { return lostDefenceCount() >= wonAttacksPerCapture; }
};
Guard guardAt(const Value& guards, const Value& post);

struct BattleMap {
  Value record;

  // In the returned record, `seizeCnt` and `captureCnt` count this round's won attacks and captured posts.
  WarStatus war() const { return {record["warInfo"]["detail"]}; }
  // Returns {guild, buff}
  Value side(bool isAttacking) const { return record["warInfo"][isAttacking ? "atk" : "def"]; }
  Value guards() const { return record["guards"]; }
  double attackLimit() const { return record["countLimit"].num(); }
  double attacksLeft() const;  // 0 if the post that the player guards was captured
};

struct Buff {
  Value id, row = tables()["GuildWarBuff"][id];

  bool isForAttack() const { return row["type"] == "atk"; }
  const char* key() const { return isForAttack() ? "atkBuff" : "defBuff"; }
};

struct Battle {
  Value record;
  bool isAttacking = true;

  Value attacker() const { return record["atkGid"]; }
  Value defender() const { return record["defGid"]; }
  Value rival() const { return isAttacking ? defender() : attacker(); }
  double wonAttackCount() const { return record["seizeCnt"].num(); }
  double captureCount() const { return record["captureCnt"].num(); }

  // `ret` is 1 if the attackers have won, 0 if the defenders have won, and negative before the end.
  bool isDecided() const { return record["ret"].num() >= 0; }
  bool isWon() const { return isDecided() && (record["ret"].num() > 0) == isAttacking; }
  bool isLost() const { return isDecided() && !isWon(); }
};
bool isOwnGuild(const Value& gid);

struct Round {
  Value record;
  int number = 0;

  std::vector<Value> battles() const;
  Battle ownBattle(bool isAttacking) const;
};

// The guilds and rounds of a war. Some replies contain only the latest round.
struct WarRecord {
  Value record;

  Value period() const { return record["period"]; }
  Value level() const { return (record.has("level") ? record : record["reward"])["level"]; }
  guild::Guild guild(const Value& gid) const { return {record["list"][gid.text()]}; }
  std::vector<Round> rounds() const;
  bool markAsShown() const;  // returns false if there is no result, or if it has been shown
};

// ---- Screens ----

inline constexpr Scene<void(WarStatus war)> Enrolment{"ui/controllers/guild/guildWar/GuildWarEnrollCtrl"};
inline constexpr Scene<void(WarRecord settlement)> AttackMap{
    "ui/controllers/guild/guildWar/GuildWarAttackCtrl"};
inline constexpr Scene<void()> DefenceMap{"ui/controllers/guild/guildWar/GuildWarDefenceCtrl"};

inline constexpr Dialog<void(int post, BattleMap map, bool isAttacking)> PostDetail{
    "ui/controllers/guild/guildWar/OurPartSeatsDetailCtrl"};
inline constexpr Dialog<void(int post)> Deployment{"ui/controllers/guild/guildWar/GuildWarGuardDetailCtrl"};
inline constexpr Dialog<void()> Fighters{"ui/controllers/guild/guildWar/SelfDetailBattleCtrl"};
inline constexpr Dialog<void(WarStatus war, bool isAttacking)> BuffStore{
    "ui/controllers/guild/guildWar/GuildBuffStoreCtrl"};

inline constexpr Dialog<void(WarRecord settlement)> RoundResult{
    "ui/controllers/guild/guildWar/GuildWarRoundSettlementCtrl"},
    WarResult{"ui/controllers/guild/guildWar/GuildWarSettlementCtrl"};
inline constexpr Dialog<void(WarRecord schedule, WarStatus war)> RankingAndSchedule{
    "ui/controllers/guild/guildWar/GuildDataShowCtrl"};
inline constexpr Dialog<void()> RecentWars{"ui/controllers/guild/guildWar/GuildWarMyDataCtrl"};
inline constexpr Dialog<void(WarStatus war)> Rules{"ui/controllers/guild/guildWar/GuildWarDescCtrl"};

inline constexpr Endpoint startWar{"guildWar/startWar", "pos"};
inline constexpr Endpoint buffInfo{"guildWar/buffInfo", "round"};
inline constexpr Endpoint scheduleInfo{"guildWar/scheduleInfo"};
inline constexpr Endpoint getGuildWarInfo{"guildWar/info"};
inline constexpr Endpoint guildWarSign{"guildWar/sign", "level"};
inline constexpr Endpoint getGuildMemberInfo{"guildWar/memberInfo"};
inline constexpr Endpoint getTargetGuardDetail{"guildWar/targetGuardDetail", "pos"};
inline constexpr Endpoint getSelfGuardDetail{"guildWar/selfGuardDetail", "pos"};
inline constexpr Endpoint deployGuard{"guildWar/deploy", "targetPos", "targetPid"};
inline constexpr Endpoint getGuildWarAttackInfo{"guildWar/warInfo"};
inline constexpr Endpoint getGuildWarDefenceInfo{"guildWar/guardsInfo"};
inline constexpr Endpoint recentGuildWar{"guildWar/recentGuildWar"};
inline constexpr Endpoint viewGuildWarVideo{"guildWar/viewVideo", "videoID"};
inline constexpr Endpoint viewPlayer{"guildWar/viewPlayer", "pid", "sid"};
inline constexpr Endpoint buyBuff{"guild/buyBuff", "round", "buffID"};

Task<> openRankingAndSchedule(WarStatus war);

void removeWarScreensFromBackStack();

Task<> openNextPhaseAt(Value end, std::function<void(double secondsLeft)> showTime);

// ---- Events ----

// The argument contains the guards of the player's guild.
inline constexpr Event<Value> GuardsDeployed{"GuildWarGuardModel_RefreshGuardPosition"};
inline constexpr Event<> MapChanged{"GuildWarAttackView_Refresh"};  // listeners must request the new map
// The arguments are the round and the buff's id.
inline constexpr Event<int, Value> BuffBought{"GuildWar_BuffBought"};

std::string numeralText(const Value& number);  // for numbers from 1 to 13

}  // namespace club::guildWar
