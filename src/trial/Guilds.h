// The guilds. Other managers lead thirty of them; the player may join one, or found his own.
//
//   joinGuild(club, 4, GuildRole::Leader);  // for tests
//   const Value guild = ownGuild(club);     // refuses who is in none
//   if (!leadsGuild(club)) throw Refused{"..."};
//   noteInLog(guild, club.now(), "war", {{"operate", "warSign"}});
#pragma once

#include <vector>

#include "core/AccountConstants.h"
#include "trial/SampleAccount.h"

namespace club {

inline constexpr int guildsThere = 30;
inline constexpr int guildLogos = 15;

// What the server keeps of a guild: {gid, name, eid, msg, minPlayerLvl, requestAcceptType, cumulativeTotal,
// members, requests, log}. `members` has {authority, cumulativeTotal, cumulativeTotalLastThreeDay} by `pid`,
// `requests` since when somebody waits.
Value guildBy(const SampleAccount& club, const Value& gid);  // refuses an id that there isn't
std::vector<Value> allGuilds(const SampleAccount& club);

bool isInGuild(const SampleAccount& club);
Value ownGuild(const SampleAccount& club);
int ownRole(const SampleAccount& club);
bool leadsGuild(const SampleAccount& club);  // alone, or as the next in rank

Value guildCard(const SampleAccount& club, const Value& guild);  // as everybody may see it
Value guildCards(const SampleAccount& club, const std::vector<Value>& guilds);
Value guildOfManager(const SampleAccount& club, const Value& pid);  // its card; absent if he has none
Value guildMember(const SampleAccount& club, const Value& pid);     // a manager's line, with `_id` for `pid`
void joinGuild(const SampleAccount& club, const Value& gid, int role = GuildRole::Member);
void leaveGuild(const SampleAccount& club);
void tellGuild(const SampleAccount& club);  // to the manager's profile, after a change of name or role

double worthOf(const Value& war);  // how well it ended, by its {level, rank}

void noteInLog(const Value& guild, double now, const char* kind, const Value& content);

}  // namespace club
