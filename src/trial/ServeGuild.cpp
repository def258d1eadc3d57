// Guilds: finding, joining and founding one, its members and settings. Who applies where officers decide is
// let in after a minute.
#include <algorithm>
#include <cmath>

#include "core/Prices.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/Founding.h"
#include "trial/GuildWars.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr double untilLetIn = secondsPerMinute, untilNextName = 7 * secondsPerDay;
constexpr size_t recommended = 12;
constexpr const char* applicants[] = {"manager12", "manager23", "manager34"};
using namespace GuildRole;

struct Lodge {
  TrialClub club;
  GameServer& server;

  std::string me() const { return club.info["_id"].text(); }
  void note(const Value& content) const { addToGuildLog(ownGuild(club), club.now(), "daily", content); }
  void need(const char* right) const {
    if (!tables().row("GuildAuthority", ownRole(club))[right].isTrue())
      throw Refused{"Your role doesn't allow this."};
  }
};

std::string nameOf(const Lodge& of, const Value& pid) { return guildMember(of.club, pid)["name"].text(); }

Value memberOf(const Lodge& of, const Value& pid) {
  const Value found = ownGuild(of.club)["members"][pid.text()];
  if (found.isAbsent()) throw Refused{"He is no longer in your association."};
  return found;
}

double untilRenamed(const Lodge& of, const Value& guild) { return secondsLeft(of.club, guild, "nameUntil"); }

Value mine(const Lodge& of) {
  if (!isInGuild(of.club)) return {{"base", {{"isExsit", false}}}};
  const Value guild = ownGuild(of.club), card = guildCard(of.club, guild);
  card.set("changeNameCoolDown", untilRenamed(of, guild) > 0);
  return {{"base", card},
          {"member", {{"_id", of.me()}, {"authority", ownRole(of.club)}}},
          {"guildWarTip", War{of.club, of.server}.hasWaitingReward()}};
}

// ---- Into a guild ----

void enter(const Lodge& of, const Value& gid) {
  if (findGuild(of.club, gid)["members"].size() >= guildMembers) throw Refused{"This association is full."};
  joinGuild(of.club, gid);
  of.note({{"operate", "add"}, {"operateAccepter", of.club.info["name"]}, {"newAuthority", Member}});
}

Value applied(const Lodge& of) { return of.club.modeState("guildRequests"); }

Value apply(const Lodge& of, const Value& gid) {
  const Value guild = findGuild(of.club, gid);
  if (isInGuild(of.club)) throw Refused{"You are already in an association."};
  if (guild["minPlayerLvl"].num() > of.club.info["lvl"].num()) throw Refused{"Your level is too low."};
  if (guild["members"].size() >= guildMembers) throw Refused{"This association is full."};
  if (guild["requestAcceptType"].num() == 1)
    enter(of, gid);
  else if (applied(of).has(gid.text()))
    throw Refused{"You have already applied."};
  else
    applied(of).set(gid.text(), of.club.now());
  return Value::record();
}

void letIn(const Lodge& of) {
  const Value waiting = applied(of).clone();
  for (const auto& [gid, since] : waiting.entries()) {
    if (secondsSince(of.club, applied(of), gid.text()) < untilLetIn) continue;
    if (!isInGuild(of.club)) enter(of, gid);
    applied(of).take(gid);
  }
}

void refuseName(const Lodge& of, const Value& name) {
  requireValidName(name);
  for (const Value& guild : allGuilds(of.club))
    if (guild["name"] == name) throw Refused{"This name is taken."};
}

Value charge(const Lodge& of) {
  const Value paid = of.club.pay("d", Prices::guildName);
  return {{"type", paid["type"]}, {"num", paid["num"]}};
}

Value found(const Lodge& of, const Value& body) {
  if (isInGuild(of.club)) throw Refused{"You are already in an association."};
  refuseName(of, body["name"]);
  const Value cost = charge(of), guilds = of.club.modeState("guilds"), requests = Value::record();
  guilds.add("founded", 1);
  for (const char* pid : applicants) requests.set(pid, of.club.now());
  const std::string gid = Value(guildCount + guilds["founded"].num()).text();
  guilds["known"].set(gid,
                      {{"gid", gid},
                       {"name", body["name"]},
                       {"eid", requireInteger(body["eid"], 1, guildLogoCount, "This logo doesn't exist.")},
                       {"msg", ""},
                       {"minPlayerLvl", 1},
                       {"requestAcceptType", 0},
                       {"autoInviteNewPlayer", 0},
                       {"cumulativeTotal", 0},
                       {"members", Value::record({{of.me(), {{"authority", Leader}}}})},
                       {"requests", requests},
                       {"log", Value::list()}});
  joinGuild(of.club, gid, Leader);
  return Value::joined(mine(of), {{"cost", cost}});
}

void serveSearch(const Lodge& of) {
  GameServer& server = of.server;
  server.beforeEach([=] { letIn(of); });
  server.on("guild/index", [=](const Value&) { return mine(of); });
  server.on("guild/priorityGuild", [=](const Value&) -> Value {
    const Value turn = of.club.modeState("guildsShown", {{"next", 0}});  // others each time
    const std::vector<Value> all = allGuilds(of.club);
    std::vector<Value> some;
    for (size_t i = 0; i < recommended; ++i)
      some.push_back(all[(static_cast<size_t>(turn["next"].num()) + i) % all.size()]);
    turn.add("next", recommended);
    return guildCards(of.club, some);
  });
  server.on("guild/search", [=](const Value& body) -> Value {
    std::vector<Value> all = allGuilds(of.club);
    std::erase_if(all, [&](const Value& guild) {
      return guild["name"].text().find(body["name"].text()) == std::string::npos;
    });
    return guildCards(of.club, all);
  });
  server.on("guild/autoInviteGuilds", [=](const Value&) -> Value {
    std::vector<Value> all = allGuilds(of.club);
    std::erase_if(all, [&](const Value& guild) {
      return guild["autoInviteNewPlayer"].num() != 1 || guild["members"].size() >= guildMembers ||
             guild["minPlayerLvl"].num() > of.club.info["lvl"].num();
    });
    all.resize(std::min<size_t>(all.size(), 3));
    return guildCards(of.club, all);
  });
  server.on("guild/request", [=](const Value& body) { return apply(of, body["gid"]); });
  server.on("guild/create", [=](const Value& body) { return found(of, body); });
}

// ---- Members ----

Value changeRole(const Lodge& of, const Value& body) {
  constexpr const char* refused = "This member can't take that role.";
  const Value promoted = memberOf(of, body["pid"]), before = promoted["authority"];
  of.need("appointVP");
  const int now = requireInteger(body["authority"], ViceLeader, Member, refused);
  if (before.num() == Leader) throw Refused{refused};
  promoted.set("authority", now);
  of.note({{"operate", "cpos"},
           {"operateAccepter", nameOf(of, body["pid"])},
           {"operatePerformer", of.club.info["name"]},
           {"authority", ownRole(of.club)},
           {"oldAuthority", before},
           {"newAuthority", now}});
  return {{"ok", 1}};
}

Value handOver(const Lodge& of, const Value& pid) {
  const Value heir = memberOf(of, pid);
  of.need("transfer");
  if (heir["authority"].num() != ViceLeader) throw Refused{"Only a Vice President can take over."};
  heir.set("authority", Leader);
  memberOf(of, of.me()).set("authority", ViceLeader);
  notifyGuildChange(of.club);
  of.note({{"operate", "epos"},
           {"operateAccepter", nameOf(of, pid)},
           {"operatePerformer", of.club.info["name"]},
           {"authority", Leader},
           {"oldAuthority", ViceLeader}});
  return {{"ok", 1}};
}

Value expel(const Lodge& of, const Value& pid) {
  of.need("kickCivilian");
  if (memberOf(of, pid)["authority"].num() != Member) throw Refused{"This member already has a role."};
  of.note({{"operate", "kick"},
           {"operateAccepter", nameOf(of, pid)},
           {"operatePerformer", of.club.info["name"]},
           {"authority", ownRole(of.club)},
           {"oldAuthority", Member}});
  ownGuild(of.club)["members"].take(pid.text());
  return {{"ok", 1}};
}

Value decide(const Lodge& of, const Value& pid, bool accepts) {
  const Value guild = ownGuild(of.club);
  of.need("pass");
  if (accepts && guild["members"].size() >= guildMembers) throw Refused{"Your association is full."};
  if (guild["requests"].take(pid.text()).isAbsent()) throw Refused{"This application no longer exists."};
  if (accepts) {
    guild["members"].set(pid.text(), {{"authority", Member}, {"cumulativeTotal", 0}});
    of.note({{"operate", "add"}, {"operateAccepter", nameOf(of, pid)}, {"newAuthority", Member}});
  }
  return {{"ok", 1}};
}

Value quit(const Lodge& of) {
  const int role = ownRole(of.club);
  if (ownGuild(of.club)["members"].size() == 1) throw Refused{"You are the last member."};
  of.note({{"operate", "quit"}, {"operateAccepter", of.club.info["name"]}, {"oldAuthority", role}});
  leaveGuild(of.club);
  return {{"ok", 1}};
}

Value dissolve(const Lodge& of) {
  if (ownRole(of.club) != Leader || ownGuild(of.club)["members"].size() > 1)
    throw Refused{"Your association still has other members."};
  leaveGuild(of.club);
  return {{"ok", 1}};
}

std::string lastSeen(double secondsAgo) {
  const double hours = secondsAgo / secondsPerHour;
  return hours < 1    ? "online"
         : hours < 24 ? Value(std::floor(hours)).text() + "h"
                      : Value(std::floor(hours / 24)).text() + "d";
}

void serveMembers(const Lodge& of) {
  GameServer& server = of.server;
  server.on("guild/mlist", [=](const Value&) -> Value {
    const Value all = Value::list();
    for (const auto& [pid, one] : ownGuild(of.club)["members"].entries()) {
      const Value line = Value::joined(guildMember(of.club, pid), one);
      line.set("l_t", lastSeen(line["l_t"].num()));
      all.push(line);
    }
    return all;
  });
  server.on("guild/reqs", [=](const Value&) -> Value {
    const Value all = Value::list();
    for (const auto& [pid, since] : ownGuild(of.club)["requests"].entries())
      all.push(Value::joined(guildMember(of.club, pid), {{"reqLastTime", of.club.now() - since.num()}}));
    return all;
  });
  server.on("guild/accept", [=](const Value& body) { return decide(of, body["pid"], true); });
  server.on("guild/refuse", [=](const Value& body) { return decide(of, body["pid"], false); });
  server.on("guild/cpos", [=](const Value& body) { return changeRole(of, body); });
  server.on("guild/epos", [=](const Value& body) { return handOver(of, body["pid"]); });
  server.on("guild/kick", [=](const Value& body) { return expel(of, body["pid"]); });
  server.on("guild/quit", [=](const Value&) { return quit(of); });
  server.on("guild/dismiss", [=](const Value&) { return dissolve(of); });
  server.counter("guildRequest", [=] {
    const bool decides = isInGuild(of.club) && ownRole(of.club) < Member;
    return Value(decides ? ownGuild(of.club)["requests"].size() : 0);
  });
}

// ---- Settings ----

Value rename(const Lodge& of, const Value& name) {
  const Value guild = ownGuild(of.club);
  of.need("information");
  if (untilRenamed(of, guild) > 0) throw Refused{"The name was changed recently."};
  refuseName(of, name);
  const Value cost = charge(of);
  guild.set("name", name);
  guild.set("nameUntil", of.club.now() + untilNextName);
  notifyGuildChange(of.club);
  return {{"cost", cost}, {"base", mine(of)["base"]}};
}

constexpr struct {
  const char *field, *sent;
  int first, last;
} settings[] = {{"eid", "eid", 1, guildLogoCount},
                {"requestAcceptType", "isOpen", 0, 1},
                {"minPlayerLvl", "lvl", 1, highestLevel},
                {"autoInviteNewPlayer", "invite", 0, 1}};

Value set(const Lodge& of, const Value& body) {
  const Value guild = ownGuild(of.club);
  of.need("information");
  for (const auto& [field, sent, first, last] : settings)
    guild.set(field, requireInteger(body[sent], first, last, "You can't select this."));
  guild.set("msg", body["msg"].text());
  return {{"base", mine(of)["base"]}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const Lodge lodge{club, server};
  serveSearch(lodge);
  serveMembers(lodge);
  server.on("guild/cname", [=](const Value& body) { return rename(lodge, body["name"]); });
  server.on("guild/cMulitInfo", [=](const Value& body) { return set(lodge, body); });
});

}  // namespace
}  // namespace club
