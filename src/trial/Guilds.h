// The trial server's guilds. Thirty are led by other managers. The player can join one or create a new one.
//
//   joinGuild(club, 4, GuildRole::Leader);  // for tests
//   const Value guild = guildOf(club);     // refuses the request if the player has no guild
//   if (!hasGuildLeaderRights(club)) throw Refused{"..."};
//   addToGuildLog(guild, club.now(), "war", {{"operate", "warSign"}});
#pragma once

#include <vector>

#include "core/AccountConstants.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int initialGuildCount = 30;
inline constexpr int guildLogoCount = 15;

// A guild is {gid, name, eid, msg, minPlayerLvl, requestAcceptType, cumulativeTotal, members, requests, log}.
// `members` is {pid: {authority, cumulativeTotal, cumulativeTotalLastThreeDay}}, and `requests` is {pid: time
// of the application}.
Value findGuild(const TrialClub& club, const Value& gid);  // refuses unknown ids
std::vector<Value> allGuilds(const TrialClub& club);

bool isInGuild(const TrialClub& club);
Value guildOf(const TrialClub& club);
int guildRoleOf(const TrialClub& club);
bool hasGuildLeaderRights(const TrialClub& club);

Value guildProfile(const TrialClub& club, const Value& guild);  // public data
Value guildProfiles(const TrialClub& club, const std::vector<Value>& guilds);
Value guildProfileOf(const TrialClub& club, const Value& pid);
Value managerRowWithId(const TrialClub& club, const Value& pid);
void joinGuild(const TrialClub& club, const Value& gid, int role = GuildRole::Member);
void leaveGuild(const TrialClub& club);
// Call this when the player's guild or role, or the guild's name, has changed.
void updateGuildInProfile(const TrialClub& club);

double warResultScore(const Value& war);

void addToGuildLog(const Value& guild, double now, const char* kind, const Value& content);

}  // namespace club
