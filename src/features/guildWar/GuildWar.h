// Wars between guilds. A guild signs up at a level and is drawn into a group. In each of six rounds it
// attacks the posts of one guild, while another attacks its own. A post that was seized twice is captured.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::guildWar {

namespace State {  // of a war; buffs are on sale in `PREPARE` and `FIGHTING`
inline constexpr int NOTSIGN = 0, SIGNED = 10, GROUPING = 20, PREPARE = 30, FIGHTING = 40, PREFINISH = 50;
}  // namespace State

inline constexpr int levels = 7, posts = 13, seizuresToCapture = 2;

// Several of these are given a `war`: {state, period, level, round}, of which a war that hasn't begun has no
// round. `attacks` tells which of its two battles they are about.

// What a war, or a round of it, has brought is told once, when its screen opens.
inline constexpr Scene<void(Value war)> Enrolment{"ui/controllers/guild/guildWar/GuildWarEnrollCtrl"};
inline constexpr Scene<void(Value settlement)> AttackMap{"ui/controllers/guild/guildWar/GuildWarAttackCtrl"};
inline constexpr Scene<void()> DefenceMap{"ui/controllers/guild/guildWar/GuildWarDefenceCtrl"};

inline constexpr Dialog<void(int post, Value map, bool attacks)> PostDetail{
    "ui/controllers/guild/guildWar/OurPartSeatsDetailCtrl"};
inline constexpr Dialog<void(int post)> Deployment{"ui/controllers/guild/guildWar/GuildWarGuardDetailCtrl"};
inline constexpr Dialog<void()> Fighters{"ui/controllers/guild/guildWar/SelfDetailBattleCtrl"};
inline constexpr Dialog<void(Value war, bool attacks)> BuffStore{
    "ui/controllers/guild/guildWar/GuildBuffStoreCtrl"};

inline constexpr Dialog<void(Value settlement)> RoundResult{
    "ui/controllers/guild/guildWar/GuildWarRoundSettlementCtrl"},
    WarResult{"ui/controllers/guild/guildWar/GuildWarSettlementCtrl"};
inline constexpr Dialog<void(Value schedule, Value war)> Boards{
    "ui/controllers/guild/guildWar/GuildDataShowCtrl"};
inline constexpr Dialog<void()> RecentWars{"ui/controllers/guild/guildWar/GuildWarMyDataCtrl"};
inline constexpr Dialog<void(Value war)> Rules{"ui/controllers/guild/guildWar/GuildWarDescCtrl"};

Task<> showBoards(Value war);  // asks for the schedule first

inline constexpr Event<Value> Deployed{"GuildWarGuardModel_RefreshGuardPosition"};  // the own `guards`
inline constexpr Event<> MapChanged{"GuildWarAttackView_Refresh"};     // only the server knows how
inline constexpr Event<int, Value> BuffBought{"GuildWar_BuffBought"};  // its round and id

std::string numberWord(const Value& number);

}  // namespace club::guildWar
