// Requests for guilds: members, settings, sign-in, red packets and the challenge
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint guildIndex{"guild/index"};
inline constexpr Endpoint getPriorityGuild{"guild/priorityGuild"};
inline constexpr Endpoint sendGuildRequest{"guild/request", "gid"};
inline constexpr Endpoint searchGuild{"guild/search", "name"};
inline constexpr Endpoint createGuild{"guild/create", "name", "eid"};
inline constexpr Endpoint getMemberList{"guild/mlist"};
inline constexpr Endpoint getRequestList{"guild/reqs"};
inline constexpr Endpoint guildDetail{"guild/detail", "pid"};
inline constexpr Endpoint guildAccept{"guild/accept", "pid"};
inline constexpr Endpoint guildRefuse{"guild/refuse", "pid"};
inline constexpr Endpoint GuildChangePos{"guild/cpos", "pid", "authority"};
inline constexpr Endpoint GuildChangeAdmin{"guild/epos", "pid"};
inline constexpr Endpoint GuildKick{"guild/kick", "pid"};
inline constexpr Endpoint GuildSetting{"guild/cMulitInfo", "name", "eid", "msg", "isOpen", "lvl", "invite"};
inline constexpr Endpoint GuildChangeName{"guild/cname", "name"};
inline constexpr Endpoint GetGuildRecord{"guild/getAllGuildRecord"};
inline constexpr Endpoint GetGuildTop{"guild/top"};
inline constexpr Endpoint GetGuildPowerTop{"guild/powerRank"};
inline constexpr Endpoint GetGuildAutoInviteGuilds{"guild/autoInviteGuilds"};
inline constexpr Endpoint GetRankPos{"guild/getRankPos"};
inline constexpr Endpoint GuildQuit{"guild/quit"};
inline constexpr Endpoint GuildDismiss{"guild/dismiss"};
inline constexpr Endpoint GuildSign{"guild/sign", "id"};  // `id`: 1 pays with money, 2 with diamonds
inline constexpr Endpoint GuildSignInfo{"guild/signInfo"};
inline constexpr Endpoint GuildDetail{"guild/guildDetail", "gid"};
inline Request sendRedEnvelope(const Value& id, const Value& type = "signRedPacket",
                               const Value& title = {}) {
  return Endpoint{"guild/sendRedEnvelope", "id", "type", optional("title")}(id, type, title);
}
inline constexpr Endpoint openRedEnvelope{"guild/openRedEnvelope", "id", "type"};
inline constexpr Endpoint viewRedEnvelope{"guild/viewRedEnvelope", "id", "type"};
inline constexpr Endpoint challengeInfo{"guild/challengeInfo"};
inline constexpr Endpoint challengeStart{"guild/challengeStart", "qid", "diff"};
inline constexpr Endpoint challengeSweep{"guild/challengeSweep", "qid", "diff"};
inline constexpr Endpoint targetGuardDetail{"guild/targetGuardDetail", "pos"};
inline constexpr Endpoint buyBuff{"guild/buyBuff", "round", "buffID"};

}  // namespace club::req
