// The guilds. Other managers lead thirty of them; the player may join one, or found his own.
//
//   joinGuild(club, 4, GuildRole::Leader);  // for tests
//   const Value guild = ownGuild(club);     // refuses who is in none
//   if (!isGuildLeader(club)) throw Refused{"..."};
//   addToGuildLog(guild, club.now(), "war", {{"operate", "warSign"}});
#pragma once

#include <vector>

#include "core/AccountConstants.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int guildCount = 30;
inline constexpr int guildLogoCount = 15;

// What the server keeps of a guild: {gid, name, eid, msg, minPlayerLvl, requestAcceptType, cumulativeTotal,
// members, requests, log}. `members` has {authority, cumulativeTotal, cumulativeTotalLastThreeDay} by `pid`,
// `requests` since when somebody waits.
Value findGuild(const TrialClub& club, const Value& gid);  // refuses an id that there isn't
std::vector<Value> allGuilds(const TrialClub& club);

bool isInGuild(const TrialClub& club);
Value ownGuild(const TrialClub& club);
int ownRole(const TrialClub& club);
bool isGuildLeader(const TrialClub& club);  // alone, or as the next in rank

Value guildCard(const TrialClub& club, const Value& guild);  // as everybody may see it
Value guildCards(const TrialClub& club, const std::vector<Value>& guilds);
Value guildOfManager(const TrialClub& club, const Value& pid);  // its card; absent if he has none
Value guildMember(const TrialClub& club, const Value& pid);     // a manager's line, with `_id` for `pid`
void joinGuild(const TrialClub& club, const Value& gid, int role = GuildRole::Member);
void leaveGuild(const TrialClub& club);
void notifyGuildChange(const TrialClub& club);  // to the manager's profile, after a change of name or role

double warValue(const Value& war);  // how well it ended, by its {level, rank}

void addToGuildLog(const Value& guild, double now, const char* kind, const Value& content);

}  // namespace club
