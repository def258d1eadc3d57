#include "trial/guild/Guilds.h"

#include <algorithm>
#include <string>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "trial/GameServer.h"
#include "trial/Managers.h"

namespace club {
namespace {

using namespace GuildRole;

// Several guilds share a prefix or suffix, so that a search finds more than one.
constexpr struct {
  int lastNumber;
  const char *prefix, *suffix;
} names[] = {{10, "Lions of ", ""}, {25, "Wolves of ", ""}, {initialGuildCount, "", " Owls"}};
constexpr const char* notices[] = {"Sign in every day, please.", "We play the war to win.",
                                   "Newcomers are welcome here."};
constexpr int strictMinLevel = 30;
constexpr size_t maxLogEntries = 100;

Value guildsOf(const TrialClub& club) {
  return club.modeState("guilds", {{"known", Value::record()}, {"own", ""}, {"founded", 0}});
}

int roleAt(int index) { return index == 0 ? Leader : index < 3 ? ViceLeader : index < 6 ? Officer : Member; }

// Each guild takes its members from one of several groups of peers (`Managers.h`), because two guilds with a
// common member can't be rivals.
Value membersOf(int number) {
  constexpr int minMembers = guildWar::guardPostCount, firstIndexCount = managerCount - minMembers + 1;
  const int count =
                number == 1 ? guild::maxMembers : minMembers + number * 7 % (guild::maxMembers - minMembers),
            firstIndex = 1 + number * 3 % firstIndexCount;
  const Value members = Value::record();
  for (int index = 0; index < count; ++index)
    members.set(managerPid(firstIndex + index, (number - 1) % (1 + peersPerManager)),
                {{"authority", roleAt(index)},
                 {"cumulativeTotal", 40 * (count - index)},
                 {"cumulativeTotalLastThreeDay", 3 * (count - index)}});
  return members;
}

std::string nameOf(int number) {
  const Value towns = tables()["ClubNameGenerate"]["cityName"]["7"];  // with seven letters
  const auto& pattern =
      *std::ranges::find_if(names, [number](const auto& each) { return number <= each.lastNumber; });
  return pattern.prefix + towns[static_cast<size_t>(number) * 5 % towns.size()].text() + pattern.suffix;
}

double totalOf(const Value& guild, const char* field) {
  double total = 0;
  for (const auto& [pid, member] : guild["members"].entries()) total += member[field].num();
  return total;
}

Value bestWarOf(int number) {
  const int rank = 1 + number % 6, winCount = 7 - rank,
            captureCount = guildWar::capturesToWin * winCount + number % 5;
  return {{"level", 1 + number % guildWar::warLevelCount},
          {"rank", rank},
          {"sucCnt", winCount},
          {"capCnt", captureCount},
          {"seiCnt", guildWar::wonAttacksPerCapture * captureCount}};
}

int minimumLevel(int number, const Value& members) {
  int level = number % 4 == 0 ? strictMinLevel : 1;
  for (const auto& [pid, member] : members.entries()) level = std::min(level, managerLevelOf(pid));
  return level;
}

Value initialGuild(int number) {
  const Value members = membersOf(number);
  const Value guild = {{"gid", std::to_string(number)},
                       {"name", nameOf(number)},
                       {"eid", 1 + number % guildLogoCount},
                       {"msg", notices[static_cast<size_t>(number) % std::size(notices)]},
                       {"minPlayerLvl", minimumLevel(number, members)},
                       {"requestAcceptType", number % 2},
                       {"autoInviteNewPlayer", number % 3 == 0 ? 1 : 0},
                       {"members", members},
                       {"requests", Value::record()},
                       {"log", Value::list()}};
  guild.set("cumulativeTotal", totalOf(guild, "cumulativeTotal"));
  if (number % 5 != 0) guild.set("bestWar", bestWarOf(number));
  return guild;
}

// Only guilds that have changed are saved. All others are generated again when needed.
Value guildWithNumber(const TrialClub& club, int number) {
  const Value savedGuild = guildsOf(club)["known"][std::to_string(number)];
  return savedGuild.isRecord() ? savedGuild : initialGuild(number);
}

double powerOfMembers(const TrialClub& club, const Value& guild) {
  double power = 0;
  for (const auto& [pid, member] : guild["members"].entries())
    power += managerRowForGuild(club, pid)["power"].num();
  return power;
}

std::string leaderOf(const Value& guild) {
  for (const auto& [pid, member] : guild["members"].entries())
    if (member["authority"].num() == Leader) return pid.text();
  return "";
}

void ensureLeader(const Value& guild) {
  Value heir;
  if (!leaderOf(guild).empty()) return;
  for (const auto& [pid, member] : guild["members"].entries())
    if (heir.isAbsent() || member["authority"].num() < heir["authority"].num()) heir = member;
  if (!heir.isAbsent()) heir.set("authority", Leader);
}

}  // namespace

Value requireGuild(const TrialClub& club, const Value& gid) {
  const int number = gid.toint(), founded = guildsOf(club)["founded"].toint();
  const Value guild =
      number >= 1 && number <= initialGuildCount + founded ? guildWithNumber(club, number) : Value();
  if (guild["members"].size() == 0) throw Refused{"This association doesn't exist."};
  return guild;
}

std::vector<Value> allGuilds(const TrialClub& club) {
  std::vector<Value> guilds;
  for (int number = 1; number <= initialGuildCount + guildsOf(club)["founded"].toint(); ++number)
    if (const Value guild = guildWithNumber(club, number); guild["members"].size() > 0)
      guilds.push_back(guild);
  return guilds;
}

bool isInGuild(const TrialClub& club) { return guildsOf(club)["own"].isTruthy(); }

void requireGuildMembership(const TrialClub& club) {
  if (!isInGuild(club)) throw Refused{"You aren't in an association."};
}

Value guildOf(const TrialClub& club) {
  requireGuildMembership(club);
  return requireGuild(club, guildsOf(club)["own"]);
}

int guildRoleOf(const TrialClub& club) {
  return guildOf(club)["members"][club.info["_id"].text()]["authority"].toint();
}

bool hasGuildLeaderRights(const TrialClub& club) { return guildRoleOf(club) <= ViceLeader; }

Value guildProfile(const TrialClub& club, const Value& guild) {
  const Value profile = guild.clone(), leader = managerRowForGuild(club, leaderOf(guild));
  for (const char* field : {"members", "requests", "log"}) profile.take(field);
  profile.set("isExsit", true);
  profile.set("serverName", serverName(club.info["sid"]));
  profile.set("memberNum", guild["members"].size());
  profile.set("power", powerOfMembers(club, guild));
  profile.set("cumulativeTotalLastThreeDay", totalOf(guild, "cumulativeTotalLastThreeDay"));
  profile.set("aName", leader["name"]);
  profile.set("alogo", leader["logo"]);
  return profile;
}

Value guildProfiles(const TrialClub& club, const std::vector<Value>& guilds) {
  const Value profiles = Value::list();
  for (const Value& guild : guilds) profiles.push(guildProfile(club, guild));
  return profiles;
}

// A manager can be in several guilds. The player's guild takes precedence.
Value guildProfileOfManager(const TrialClub& club, const Value& pid) {
  std::vector<Value> guilds = allGuilds(club);
  std::erase_if(guilds, [&](const Value& guild) { return !guild["members"].has(pid.text()); });
  const auto best = std::ranges::min_element(guilds, {}, [&](const Value& guild) {
    const bool isOwn = guild["gid"] == guildsOf(club)["own"];
    return isOwn ? 0 : guild["members"][pid.text()]["authority"].toint();
  });
  return best == guilds.end() ? Value() : guildProfile(club, *best);
}

Value managerRowForGuild(const TrialClub& club, const Value& pid) {
  const Value row = managerRow(club, pid);
  row.set("_id", row.take("pid"));
  return row;
}

void joinGuild(const TrialClub& club, const Value& gid, int role) {
  const Value guild = requireGuild(club, gid), guilds = guildsOf(club), members = guild["members"];
  guilds["known"].set(guild["gid"].text(), guild);
  guilds.set("own", guild["gid"]);
  if (role == Leader && !leaderOf(guild).empty()) members[leaderOf(guild)].set("authority", ViceLeader);
  members.set(club.info["_id"].text(),
              {{"authority", role}, {"cumulativeTotal", 0}, {"cumulativeTotalLastThreeDay", 0}});
  ensureLeader(guild);
  updateGuildInPlayerRecord(club);
}

void leaveGuild(const TrialClub& club) {
  const Value guild = guildOf(club);
  guild["members"].take(club.info["_id"].text());
  ensureLeader(guild);
  guildsOf(club).set("own", "");
  updateGuildInPlayerRecord(club);
}

void updateGuildInPlayerRecord(const TrialClub& club) {
  if (!isInGuild(club)) {
    club.player.take("guild");
    return;
  }
  const Value guild = guildOf(club);
  club.player.set("guild",
                  {{"name", guild["name"]}, {"gid", guild["gid"]}, {"authority", guildRoleOf(club)}});
}

double warResultScore(const Value& war) { return war["level"].num() * 10 - war["rank"].num(); }

void addToGuildLog(const Value& guild, double now, const char* kind, const Value& content) {
  guild["log"].push({{"logType", kind}, {"c_t", now}, {"content", content}});
  if (guild["log"].size() > maxLogEntries) guild["log"].take(0);
}

}  // namespace club
