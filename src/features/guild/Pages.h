// Screens, dialogs and requests for use within `features/guild`
#pragma once

#include "features/guild/Guild.h"
#include "host/Task.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::guild {

inline constexpr Scene<void()> GuildHome{"ui/controllers/guild/GuildHomeCtrl"};  // for members
inline constexpr Scene<void()> FindGuild{"ui/controllers/guild/GuildJoinCtrl"};
inline constexpr Dialog<void(Value guild)> GuildDetail{"ui/controllers/guild/GuildDetailCtrl"};
inline constexpr Dialog<void(Value guilds)> Invitations{"ui/controllers/guild/GuildInvitationCtrl"};
inline constexpr Dialog<void()> FoundGuild{"ui/controllers/guild/GuildCreateCtrl"};

inline constexpr Dialog<void()> GuildSettings{"ui/controllers/guild/GuildSettingCtrl"};
inline constexpr Dialog<void()> Applications{"ui/controllers/guild/GuildRequestCtrl"};
inline constexpr Dialog<void()> LeaveGuild{"ui/controllers/guild/GuildQuitDialogCtrl"};
inline constexpr Scene<void(std::string tab)> GuildLog{"ui/controllers/guild/GuildLogCtrl"};
inline constexpr Route<void()> GuildRankings{"ui/controllers/guild/GuildRankingEntrance"};
inline constexpr Scene<void()> GuildSignIn{"ui/controllers/guild/GuildSignInCtrl"};
inline constexpr Scene<void()> GuildChallenge{"ui/controllers/guild/GuildChallengeCtrl"};
// Returns 0 if the player cancels.
inline constexpr Dialog<int(int current)> LogoChoice{"ui/controllers/guild/GuildLogoChoiceCtrl"};

inline constexpr Endpoint getPriorityGuild{"guild/priorityGuild"};
inline constexpr Endpoint sendGuildRequest{"guild/request", "gid"};
inline constexpr Endpoint searchGuild{"guild/search", "name"};
inline constexpr Endpoint createGuild{"guild/create", "name", "eid"};
inline constexpr Endpoint getMemberList{"guild/mlist"};
inline constexpr Endpoint getRequestList{"guild/reqs"};
inline constexpr Endpoint guildAccept{"guild/accept", "pid"};
inline constexpr Endpoint guildRefuse{"guild/refuse", "pid"};
inline constexpr Endpoint guildChangePos{"guild/cpos", "pid", "authority"};
inline constexpr Endpoint guildChangeAdmin{"guild/epos", "pid"};
inline constexpr Endpoint guildKick{"guild/kick", "pid"};
inline constexpr Endpoint guildSetting{"guild/cMulitInfo", "name", "eid", "msg", "isOpen", "lvl", "invite"};
inline constexpr Endpoint guildChangeName{"guild/cname", "name"};
inline constexpr Endpoint getGuildRecord{"guild/getAllGuildRecord"};
inline constexpr Endpoint getGuildTop{"guild/top"};
inline constexpr Endpoint getGuildPowerTop{"guild/powerRank"};
inline constexpr Endpoint getGuildAutoInviteGuilds{"guild/autoInviteGuilds"};
inline constexpr Endpoint getRankPos{"guild/getRankPos"};
inline constexpr Endpoint guildQuit{"guild/quit"};
inline constexpr Endpoint guildDismiss{"guild/dismiss"};
inline constexpr Endpoint guildSign{"guild/sign", "id"};  // `id`: 1 pays with money, 2 with diamonds
inline constexpr Endpoint guildSignInfo{"guild/signInfo"};
inline constexpr Endpoint guildDetail{"guild/guildDetail", "gid"};
inline constexpr Endpoint challengeInfo{"guild/challengeInfo"};
inline constexpr Endpoint challengeStart{"guild/challengeStart", "qid", "diff"};
inline constexpr Endpoint challengeSweep{"guild/challengeSweep", "qid", "diff"};

// Returns false if the request failed.
Task<bool> applyTo(Guild guild);

}  // namespace club::guild
