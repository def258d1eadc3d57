// Screens and dialogs for use within `features/guild`
#pragma once

#include "features/guild/Guild.h"
#include "host/Task.h"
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

// Returns false if the request failed.
Task<bool> applyTo(Guild guild);

}  // namespace club::guild
