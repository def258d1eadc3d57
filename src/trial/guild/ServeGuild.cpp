// Finding, founding and joining guilds, and managing their members and settings
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/founding/Founding.h"
#include "trial/guildWar/GuildWars.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr double secondsUntilAccepted = secondsPerMinute, renameInterval = 7 * secondsPerDay;
constexpr size_t recommendedCount = 12, maxInvitations = 3;
constexpr const char* applicants[] = {"manager12", "manager23", "manager34"};
using namespace GuildRole;

struct GuildContext {
  TrialClub club;
  GameServer& server;

  std::string ownPid() const { return club.info["_id"].text(); }
  void addToLog(const Value& content) const { addToGuildLog(guildOf(club), club.now(), "daily", content); }
  void requireRight(const char* right) const {
    if (!tables().row("GuildAuthority", guildRoleOf(club))[right].isTruthy())
      throw Refused{"Your role doesn't allow this."};
  }
};

std::string nameOf(const GuildContext& context, const Value& pid) {
  return managerRowForGuild(context.club, pid)["name"].text();
}

Value memberOf(const GuildContext& context, const Value& pid) {
  const Value member = guildOf(context.club)["members"][pid.text()];
  if (member.isAbsent()) throw Refused{"This member has left your association."};
  return member;
}

double secondsUntilRenamingAllowed(const GuildContext& context, const Value& guild) {
  return secondsLeft(context.club, guild, "nameUntil");
}

Value ownGuildInfo(const GuildContext& context) {
  if (!isInGuild(context.club)) return {{"base", {{"isExsit", false}}}};
  const Value guild = guildOf(context.club), profile = guildProfile(context.club, guild);
  profile.set("changeNameCoolDown", secondsUntilRenamingAllowed(context, guild) > 0);
  return {{"base", profile},
          {"member", {{"_id", context.ownPid()}, {"authority", guildRoleOf(context.club)}}},
          {"guildWarTip", War{context.club, context.server}.canPlayerAct()}};
}

// ---- Joining a guild ----

void enter(const GuildContext& context, const Value& gid) {
  if (requireGuild(context.club, gid)["members"].size() >= guild::maxMembers)
    throw Refused{"This association is full."};
  joinGuild(context.club, gid);
  context.addToLog(
      {{"operate", "add"}, {"operateAccepter", context.club.info["name"]}, {"newAuthority", Member}});
}

Value applications(const GuildContext& context) { return context.club.modeState("guildRequests"); }

Value apply(const GuildContext& context, const Value& gid) {
  const Value guild = requireGuild(context.club, gid);
  if (isInGuild(context.club)) throw Refused{"You are already in an association."};
  if (guild["minPlayerLvl"].num() > context.club.info["lvl"].num())
    throw Refused{"Your squad level is too low for this association."};
  if (guild["members"].size() >= guild::maxMembers) throw Refused{"This association is full."};
  if (guild["requestAcceptType"].num() == 1)
    enter(context, gid);
  else if (applications(context).has(gid.text()))
    throw Refused{"You have already applied to this association."};
  else
    applications(context).set(gid.text(), context.club.now());
  return Value::record();
}

bool canJoin(const GuildContext& context, const Value& guild) {
  return guild["members"].size() < guild::maxMembers &&
         guild["minPlayerLvl"].num() <= context.club.info["lvl"].num();
}

void acceptApplications(const GuildContext& context) {
  const Value savedApplications = applications(context).clone();
  for (const auto& [gid, since] : savedApplications.entries()) {
    if (secondsSince(context.club, applications(context), gid.text()) < secondsUntilAccepted) continue;
    if (!isInGuild(context.club)) {
      enter(context, gid);
      sendMail(context.club, "Welcome to " + guildOf(context.club)["name"].text(),
               "The association has accepted your application.");
    }
    applications(context).take(gid);
  }
}

void requireFreeName(const GuildContext& context, const Value& name) {
  requireValidName(name);
  for (const Value& guild : allGuilds(context.club))
    if (guild["name"] == name) throw Refused{"This name is taken. Please enter another one."};
}

Value payForName(const GuildContext& context) {
  const Value cost = context.club.pay("d", Prices::guildNamePrice);
  return {{"type", cost["type"]}, {"num", cost["num"]}};
}

Value createGuild(const GuildContext& context, const Value& body) {
  if (isInGuild(context.club)) throw Refused{"You are already in an association."};
  requireFreeName(context, body["name"]);
  const Value cost = payForName(context), guilds = context.club.modeState("guilds"),
              requests = Value::record();
  guilds.add("founded", 1);
  for (const char* pid : applicants) requests.set(pid, context.club.now());
  const std::string gid = Value(initialGuildCount + guilds["founded"].num()).text();
  guilds["known"].set(gid,
                      {{"gid", gid},
                       {"name", body["name"]},
                       {"eid", requireInteger(body["eid"], 1, guildLogoCount, "This logo doesn't exist.")},
                       {"msg", ""},
                       {"minPlayerLvl", 1},
                       {"requestAcceptType", 0},
                       {"autoInviteNewPlayer", 0},
                       {"cumulativeTotal", 0},
                       {"members", Value::record({{context.ownPid(), {{"authority", Leader}}}})},
                       {"requests", requests},
                       {"log", Value::list()}});
  joinGuild(context.club, gid, Leader);
  return Value::joinDisjointRecords(ownGuildInfo(context), {{"cost", cost}});
}

void serveSearch(const GuildContext& context) {
  GameServer& server = context.server;
  server.beforeEachReply([=] { acceptApplications(context); });
  server.on("guild/index", [=](const Value&) { return ownGuildInfo(context); });
  server.on("guild/priorityGuild", [=](const Value&) -> Value {
    const Value turn = context.club.modeState("guildsShown", {{"next", 0}});
    const std::vector<Value> guilds = allGuilds(context.club);
    std::vector<Value> shownGuilds;
    for (size_t i = 0; i < recommendedCount; ++i)
      shownGuilds.push_back(guilds[(static_cast<size_t>(turn["next"].num()) + i) % guilds.size()]);
    turn.add("next", recommendedCount);
    std::ranges::stable_partition(shownGuilds, [&](const Value& guild) { return canJoin(context, guild); });
    return guildProfiles(context.club, shownGuilds);
  });
  server.on("guild/search", [=](const Value& body) -> Value {
    std::vector<Value> guilds = allGuilds(context.club);
    const std::string name = toLowerCase(body["name"].text());
    std::erase_if(guilds, [&](const Value& guild) {
      return toLowerCase(guild["name"].text()).find(name) == std::string::npos;
    });
    return guildProfiles(context.club, guilds);
  });
  server.on("guild/autoInviteGuilds", [=](const Value&) -> Value {
    std::vector<Value> guilds = allGuilds(context.club);
    std::erase_if(guilds, [&](const Value& guild) {
      return guild["autoInviteNewPlayer"].num() != 1 || !canJoin(context, guild);
    });
    guilds.resize(std::min(guilds.size(), maxInvitations));
    return guildProfiles(context.club, guilds);
  });
  server.on("guild/request", [=](const Value& body) { return apply(context, body["gid"]); });
  server.on("guild/create", [=](const Value& body) { return createGuild(context, body); });
}

// ---- Members ----

void logChange(const GuildContext& context, const char* operation, const Value& pid, const Value& roles) {
  context.addToLog(Value::joinDisjointRecords({{"operate", operation},
                                               {"operateAccepter", nameOf(context, pid)},
                                               {"operatePerformer", context.club.info["name"]},
                                               {"authority", guildRoleOf(context.club)}},
                                              roles));
}

Value changeRole(const GuildContext& context, const Value& body) {
  constexpr const char* refusal = "This member can't take that role.";
  const Value member = memberOf(context, body["pid"]), oldRole = member["authority"];
  context.requireRight("appointVP");
  const int newRole = requireInteger(body["authority"], ViceLeader, Member, refusal);
  if (oldRole.num() == Leader) throw Refused{refusal};
  member.set("authority", newRole);
  logChange(context, "cpos", body["pid"], {{"oldAuthority", oldRole}, {"newAuthority", newRole}});
  return {{"ok", 1}};
}

Value handOver(const GuildContext& context, const Value& pid) {
  const Value newLeader = memberOf(context, pid);
  context.requireRight("transfer");
  if (newLeader["authority"].num() != ViceLeader)
    throw Refused{"Promote this member to Vice President first."};
  logChange(context, "epos", pid, {{"oldAuthority", ViceLeader}});
  newLeader.set("authority", Leader);
  memberOf(context, context.ownPid()).set("authority", ViceLeader);
  updateGuildInPlayerRecord(context.club);
  return {{"ok", 1}};
}

Value expel(const GuildContext& context, const Value& pid) {
  context.requireRight("kickCivilian");
  if (memberOf(context, pid)["authority"].num() != Member) throw Refused{"Demote this member first."};
  logChange(context, "kick", pid, {{"oldAuthority", Member}});
  guildOf(context.club)["members"].take(pid.text());
  return {{"ok", 1}};
}

Value decide(const GuildContext& context, const Value& pid, bool isAccepted) {
  const Value guild = guildOf(context.club);
  context.requireRight("pass");
  if (isAccepted && guild["members"].size() >= guild::maxMembers) throw Refused{"Your association is full."};
  if (guild["requests"].take(pid.text()).isAbsent()) throw Refused{"This application no longer exists."};
  if (isAccepted) {
    guild["members"].set(pid.text(), {{"authority", Member}, {"cumulativeTotal", 0}});
    context.addToLog(
        {{"operate", "add"}, {"operateAccepter", nameOf(context, pid)}, {"newAuthority", Member}});
  }
  return {{"ok", 1}};
}

Value quit(const GuildContext& context) {
  const int role = guildRoleOf(context.club);
  if (guildOf(context.club)["members"].size() == 1)
    throw Refused{"You are the last member. You can only dissolve the association."};
  context.addToLog(
      {{"operate", "quit"}, {"operateAccepter", context.club.info["name"]}, {"oldAuthority", role}});
  leaveGuild(context.club);
  return {{"ok", 1}};
}

Value dissolve(const GuildContext& context) {
  if (guildRoleOf(context.club) != Leader || guildOf(context.club)["members"].size() > 1)
    throw Refused{"Your association still has other members."};
  leaveGuild(context.club);
  return {{"ok", 1}};
}

std::string lastSeen(double secondsAgo) {
  const double hours = secondsAgo / secondsPerHour;
  return hours < 1    ? "online"
         : hours < 24 ? Value(std::floor(hours)).text() + "h"
                      : Value(std::floor(hours / 24)).text() + "d";
}

void serveMembers(const GuildContext& context) {
  GameServer& server = context.server;
  server.on("guild/mlist", [=](const Value&) -> Value {
    const Value rows = Value::list();
    for (const auto& [pid, member] : guildOf(context.club)["members"].entries()) {
      const Value row = Value::joinDisjointRecords(managerRowForGuild(context.club, pid), member);
      row.set("l_t", lastSeen(row["l_t"].num()));
      rows.push(row);
    }
    return rows;
  });
  server.on("guild/reqs", [=](const Value&) -> Value {
    const Value rows = Value::list();
    for (const auto& [pid, since] : guildOf(context.club)["requests"].entries())
      rows.push(Value::joinDisjointRecords(managerRowForGuild(context.club, pid),
                                           {{"reqLastTime", context.club.now() - since.num()}}));
    return rows;
  });
  server.on("guild/accept", [=](const Value& body) { return decide(context, body["pid"], true); });
  server.on("guild/refuse", [=](const Value& body) { return decide(context, body["pid"], false); });
  server.on("guild/cpos", [=](const Value& body) { return changeRole(context, body); });
  server.on("guild/epos", [=](const Value& body) { return handOver(context, body["pid"]); });
  server.on("guild/kick", [=](const Value& body) { return expel(context, body["pid"]); });
  server.on("guild/quit", [=](const Value&) { return quit(context); });
  server.on("guild/dismiss", [=](const Value&) { return dissolve(context); });
  server.counter("guildRequest", [=] {
    const bool canDecide = isInGuild(context.club) && guildRoleOf(context.club) < Member;
    return Value(canDecide ? guildOf(context.club)["requests"].size() : 0);
  });
}

// ---- Settings ----

Value rename(const GuildContext& context, const Value& name) {
  const Value guild = guildOf(context.club);
  context.requireRight("information");
  if (secondsUntilRenamingAllowed(context, guild) > 0)
    throw Refused{"You can change the name only once a week."};
  requireFreeName(context, name);
  const Value cost = payForName(context);
  guild.set("name", name);
  guild.set("nameUntil", context.club.now() + renameInterval);
  updateGuildInPlayerRecord(context.club);
  return {{"cost", cost}, {"base", ownGuildInfo(context)["base"]}};
}

constexpr struct {
  const char *field, *requestField;
  int first, last;
} settings[] = {{"eid", "eid", 1, guildLogoCount},
                {"requestAcceptType", "isOpen", 0, 1},
                {"minPlayerLvl", "lvl", 1, maxPlayerLevel},
                {"autoInviteNewPlayer", "invite", 0, 1}};

Value changeSettings(const GuildContext& context, const Value& body) {
  const Value guild = guildOf(context.club);
  context.requireRight("information");
  for (const auto& [field, requestField, first, last] : settings)
    guild.set(field, requireInteger(body[requestField], first, last, "You can't select this."));
  guild.set("msg", body["msg"].text());
  return {{"base", ownGuildInfo(context)["base"]}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const GuildContext context{club, server};
  serveSearch(context);
  serveMembers(context);
  server.on("guild/cname", [=](const Value& body) { return rename(context, body["name"]); });
  server.on("guild/cMulitInfo", [=](const Value& body) { return changeSettings(context, body); });
});

}  // namespace
}  // namespace club
