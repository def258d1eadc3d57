// Wars between guilds. A guild signs up at a level and is drawn into a group. In each of six rounds it
// attacks the posts of one guild, while another attacks its own. A post that was seized twice is captured.
#pragma once

#include <functional>
#include <vector>

#include "core/EventSystem.h"
#include "core/GameRules.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "tessel/Screen.h"

namespace club::guildWar {

namespace State {  // of a war; buffs are on sale in `PREPARE` and `FIGHTING`
inline constexpr int NOTSIGN = 0, SIGNED = 10, GROUPING = 20, PREPARE = 30, FIGHTING = 40, PREFINISH = 50;
}  // namespace State

// ---- What the server tells ----

// At which stage a war is. One that hasn't begun has no round.
struct WarStage {
  Value record;

  int state() const { return record["state"].toint(); }
  Value period() const { return record["period"]; }
  Value level() const { return record["level"]; }
  int round() const { return record["round"].toint(); }
};

// Who guards a post, and how often it was seized
struct Guard {
  Value record;

  bool exists() const { return record.has("name"); }
  int seizures() const { return record["seizeCnt"].toint(); }
  bool isCaptured() const { return seizures() >= seizuresPerCapture; }
};
Guard guardOf(const Value& guards, const Value& post);  // by its number

// A battle while it is fought, with the posts of the guild that is attacked
struct BattleMap {
  Value record;

  WarStage war() const { return {record["warInfo"]["detail"]}; }  // with what was seized in this round
  Value side(bool attacks) const { return record["warInfo"][attacks ? "atk" : "def"]; }  // {guild, buff}
  Value guards() const { return record["guards"]; }
  double attacks() const { return record["countLimit"].num(); }
  double attacksLeft() const;  // none for a manager whose own post was seized
};

struct Buff {
  Value id, row = tables()["GuildWarBuff"][id];

  bool isAttack() const { return row["type"] == "atk"; }
  const char* key() const { return isAttack() ? "atkBuff" : "defBuff"; }  // under which a side has it
};

// How a battle went, seen from the own side if that takes part
struct Battle {
  Value record;
  bool attacks = true;

  Value attacker() const { return record["atkGid"]; }
  Value defender() const { return record["defGid"]; }
  Value rival() const { return attacks ? defender() : attacker(); }
  double seized() const { return record["seizeCnt"].num(); }
  double captured() const { return record["captureCnt"].num(); }

  bool isDecided() const { return record["ret"].num() >= 0; }
  bool isWon() const { return isDecided() && (record["ret"].num() > 0) == attacks; }
  bool isLost() const { return isDecided() && !isWon(); }
};
bool isOwn(const Value& gid);

struct Round {
  Value record;
  int number = 0;

  std::vector<Value> battles() const;
  Battle own(bool attacks) const;
};

// The guilds that were drawn together, and their rounds: of a war so far, of one that is over, or the last
// round alone
struct WarRecord {
  Value record;

  Value period() const { return record["period"]; }
  guild::Guild guild(const Value& gid) const { return {record["list"][gid.text()]}; }
  std::vector<Round> rounds() const;
  bool showOnce() const;  // false if the player knows it already
};

// ---- Screens ----

// `attacks` tells which of the own battles they are about.

// What a war, or a round of it, has brought is told once, when its screen opens.
inline constexpr Scene<void(WarStage war)> Enrolment{"ui/controllers/guild/guildWar/GuildWarEnrollCtrl"};
inline constexpr Scene<void(WarRecord settlement)> AttackMap{
    "ui/controllers/guild/guildWar/GuildWarAttackCtrl"};
inline constexpr Scene<void()> DefenceMap{"ui/controllers/guild/guildWar/GuildWarDefenceCtrl"};

inline constexpr Dialog<void(int post, BattleMap map, bool attacks)> PostDetail{
    "ui/controllers/guild/guildWar/OurPartSeatsDetailCtrl"};
inline constexpr Dialog<void(int post)> Deployment{"ui/controllers/guild/guildWar/GuildWarGuardDetailCtrl"};
inline constexpr Dialog<void()> Fighters{"ui/controllers/guild/guildWar/SelfDetailBattleCtrl"};
inline constexpr Dialog<void(WarStage war, bool attacks)> BuffStore{
    "ui/controllers/guild/guildWar/GuildBuffStoreCtrl"};

inline constexpr Dialog<void(WarRecord settlement)> RoundResult{
    "ui/controllers/guild/guildWar/GuildWarRoundSettlementCtrl"},
    WarResult{"ui/controllers/guild/guildWar/GuildWarSettlementCtrl"};
inline constexpr Dialog<void(WarRecord schedule, WarStage war)> Boards{
    "ui/controllers/guild/guildWar/GuildDataShowCtrl"};
inline constexpr Dialog<void()> RecentWars{"ui/controllers/guild/guildWar/GuildWarMyDataCtrl"};
inline constexpr Dialog<void(WarStage war)> Rules{"ui/controllers/guild/guildWar/GuildWarDescCtrl"};

Task<> showBoards(WarStage war);  // asks for the schedule first

// Whoever leaves a stage of the war for good calls this, or he would meet it on his way back.
void resetStages();

// A war goes on by itself: whoever shows a stage of it comes to the next one when its end has come. An absent
// end is none.
Task<> continueAfter(Value end, std::function<void(double left)> show);

// ---- Events ----

inline constexpr Event<Value> Deployed{"GuildWarGuardModel_RefreshGuardPosition"};  // the own `guards`
inline constexpr Event<> MapChanged{"GuildWarAttackView_Refresh"};     // only the server knows how
inline constexpr Event<int, Value> BuffBought{"GuildWar_BuffBought"};  // its round and id

std::string numberText(const Value& number);

}  // namespace club::guildWar
