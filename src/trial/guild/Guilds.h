// The trial server's guilds. The player can join one or create a new one.
#pragma once

#include <vector>

#include "rules/AccountConstants.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int initialGuildCount = 30;
inline constexpr int guildLogoCount = 15;

// In a guild's record, `members` and `requests` are keyed by the managers' ids.
Value requireGuild(const TrialClub& club, const Value& gid);  // refuses unknown ids
std::vector<Value> allGuilds(const TrialClub& club);

bool isInGuild(const TrialClub& club);
void requireGuildMembership(const TrialClub& club);
Value guildOf(const TrialClub& club);  // refuses the request if the player has no guild
int guildRoleOf(const TrialClub& club);
bool hasGuildLeaderRights(const TrialClub& club);

Value guildProfile(const TrialClub& club, const Value& guild);
Value guildProfiles(const TrialClub& club, const std::vector<Value>& guilds);
Value guildProfileOfManager(const TrialClub& club, const Value& pid);
Value managerRowForGuild(const TrialClub& club, const Value& pid);
void joinGuild(const TrialClub& club, const Value& gid, int role = GuildRole::Member);
void leaveGuild(const TrialClub& club);
// Call this after changes to the guild's name or the player's role.
void updateGuildInPlayerRecord(const TrialClub& club);

double warResultScore(const Value& war);

void addToGuildLog(const Value& guild, double now, const char* kind, const Value& content);

}  // namespace club
