#include "trial/GuildWars.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/GameRules.h"
#include "libs/Durations.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "trial/Managers.h"
#include "trial/Timers.h"

namespace club {
using namespace guildWar;

namespace {

constexpr double waits = 20, roundLasts = 300, betweenCaptures = 40;  // seconds
constexpr int colleaguesTake = 6, rivalsTake = 3;

std::string dayOf(double moment) {
  const Date date = dateOf(moment);
  return format("%04d%02d%02d", date.year, date.month, date.day);
}

Value guardOf(const TrialClub& club, const Value& pid) {
  const Value line = managerRowWithId(club, pid);
  return {{"pid", line["_id"]},
          {"sid", line["sid"]},
          {"name", line["name"]},
          {"lvl", line["lvl"]},
          {"logo", line["logo"]}};
}

Value postsOf(const Value& guild) {
  const Value places = Value::record();
  for (const auto& [pid, member] : guild["members"].entries())
    if (places.size() < postCount) places.set(std::to_string(places.size() + 1), pid);
  return places;
}

double distanceOf(const Value& guild, double power) {
  double sum = 0;
  for (const auto& [post, pid] : postsOf(guild).entries())
    sum += relativePowerDifference(managerRow(pid)["power"].num(), power);
  return sum;
}

bool shareMembers(const Value& guild, const Value& other) {
  for (const auto& [pid, member] : guild["members"].entries())
    if (other["members"].has(pid.text())) return true;
  return false;
}

std::vector<Value> rivalsFor(const TrialClub& club) {
  std::vector<Value> rivals = allGuilds(club);
  std::erase_if(rivals, [ownGuild = guildOf(club)](const Value& guild) {
    return guild["members"].size() < postCount || shareMembers(guild, ownGuild);
  });
  std::ranges::stable_sort(rivals, {}, [power = managerRow(club)["power"].num()](const Value& guild) {
    return distanceOf(guild, power);
  });
  rivals.resize(War::guilds - 1);
  return rivals;
}

int capturedByOthers(int attacker, int round) { return 2 + attacker / 3 + (2 * attacker + 5 * round) % 6; }

double beginOf(const War& war, int round) {
  return war.state()["signedAt"].num() + 3 * waits + (round - 1) * roundLasts;
}

Value initialFirstPlaces(const Value& gid) {
  return gid.num() > initialGuildCount ? Value::record() : Value{{"1", 1}, {"2", 2}, {"3", 1}};
}

Value stateOf(const TrialClub& club) {
  const Value wars = club.modeState("guildWars"), guild = guildOf(club);
  const std::string gid = guild["gid"].text();
  if (!wars.has(gid))
    wars.set(gid, {{"period", 0},
                   {"level", 0},
                   {"past", Value::list()},
                   {"first", initialFirstPlaces(gid)},
                   {"rounds", Value::record()},
                   {"videos", Value::record()},
                   {"guards", postsOf(guild)}});
  return wars[gid];
}

Value attackersOf(const War& war, int number, bool attacked) {
  const Value attackers = Value::list(), guild = attacked ? guildOf(war.club) : war.rival(number, false);
  for (const auto& [pid, member] : guild["members"].entries())
    if (pid != war.club.info["_id"]) attackers.push(pid);
  return attackers;
}

int seizuresIn(const War& war, int number, bool attacked, double seconds) {
  const int limit = std::min(attacked ? colleaguesTake : rivalsTake,
                             static_cast<int>(attackersOf(war, number, attacked).size()));
  return seizuresPerCapture * std::clamp(static_cast<int>(seconds / betweenCaptures), 0, limit);
}

}  // namespace

Value firstPlacesByLevel(const TrialClub& club) {
  const Value places = Value::record();
  for (const auto& [gid, war] : club.modeState("guildWars").entries())
    for (const auto& [level, times] : war["first"].entries())
      places.add(level, times.num() - initialFirstPlaces(gid)[level].num());
  return places;
}

Value War::state() const { return stateOf(club); }

double War::secondsSinceStart() const { return server.now() - state()["signedAt"].num() - 3 * waits; }

War::Phase War::phase() const {
  if (!state().has("signedAt")) return NotSigned;
  const double elapsed = secondsSinceStart();
  return elapsed < -2 * waits                ? Signed
         : elapsed < -waits                  ? Grouping
         : elapsed < 0                       ? Preparing
         : elapsed < roundCount * roundLasts ? Fighting
                                             : Over;
}

int War::round() const {
  if (phase() == Over) return roundCount + 1;
  return phase() == Fighting ? static_cast<int>(secondsSinceStart() / roundLasts) + 1 : 0;
}

double War::left() const {
  switch (phase()) {
    case Fighting: return roundLasts * round() - secondsSinceStart();
    case Signed: return -secondsSinceStart() - 2 * waits;
    case Grouping: return -secondsSinceStart() - waits;
    case Preparing: return -secondsSinceStart();
    default: return secondsUntilTomorrow(club);
  }
}

int War::highestUnlockedLevel() const {
  int level = 1;
  while (level < levelCount && state()["first"][std::to_string(level)].num() >= level) ++level;
  return level;
}

bool War::canPlayerAct() const {
  if (phase() == Fighting) return roundRecord(round())["attacks"].num() < attacksPerRound && !isSeized();
  return (phase() == NotSigned || phase() == Over) && hasGuildLeaderRights(club);
}

void War::signUp(int level) const {
  const Value war = state(), group = Value::list({guildOf(club)["gid"]});
  if (phase() == Over) {
    war["past"].push(record());
    if (war["past"].size() > 2) war["past"].take(0);
  }
  for (const Value& guild : rivalsFor(club)) group.push(guild["gid"]);
  war.add("period", 1);
  war.set("level", level);
  war.set("signedAt", club.now());
  war.set("group", group);
  war.set("rounds", Value::record());
  war.set("videos", Value::record());
  war.take("isPaid");
  war.take("toldRound");
}

Value War::roundRecord(int number) const {
  const Value rounds = state()["rounds"];
  const std::string key = std::to_string(number);
  if (!rounds.has(key))
    rounds.set(key, {{"seized", Value::record()},
                     {"events", Value::record()},
                     {"attacks", 0},
                     {"deployed", 0},
                     {"buffs", Value::record()}});
  return rounds[key];
}

Value War::rival(int number, bool attacked) const {
  return findGuild(club, state()["group"][attacked ? number : guilds - number]);
}

std::vector<War::Seizures> War::seizures(int number, bool attacked) const {
  std::vector<Seizures> seizuresByPost(postCount + 1);  // posts count from 1
  if (number == 0) return seizuresByPost;
  const int limit = seizuresIn(*this, number, attacked, secondsSinceStart() - (number - 1) * roundLasts);
  int previousCount = 0;
  for (int post = postCount; post > 0; --post) {
    const int own = attacked ? roundRecord(number)["seized"][std::to_string(post)].toint() : 0,
              others = std::clamp(seizuresPerCapture - own, 0, limit - previousCount);
    seizuresByPost[static_cast<size_t>(post)] = {.own = own, .others = others, .before = previousCount};
    previousCount += others;
  }
  return seizuresByPost;
}

Value War::guards(int number, bool attacked) const {
  const Value guardsByPost = Value::record(), guild = attacked ? rival(number, true) : guildOf(club),
              places = attacked ? postsOf(guild) : state()["guards"];
  const std::vector<Seizures> seizuresByPost = seizures(number, attacked);
  for (const auto& [post, pid] : places.entries()) {
    if (!guild["members"].has(pid.text())) continue;
    const Value guard = guardOf(club, pid);
    const Seizures& postSeizures = seizuresByPost[static_cast<size_t>(post.toint())];
    guard.set("seizeCnt", postSeizures.own + postSeizures.others);
    guardsByPost.set(post, guard);
  }
  return guardsByPost;
}

Value War::history(int number, bool attacked, const std::string& post) const {
  const Value ownEvents = roundRecord(number)["events"][post],
              attackers = attackersOf(*this, number, attacked);
  const Value events = attacked && ownEvents.isList() ? ownEvents.clone() : Value::list();
  const Seizures postSeizures = seizures(number, attacked)[static_cast<size_t>(Value(post).toint())];
  for (int seizure = postSeizures.before; seizure < postSeizures.before + postSeizures.others; ++seizure) {
    const int capture = seizure / seizuresPerCapture;
    const Value attacker = attackers[static_cast<size_t>(capture) % attackers.size()];
    events.push({{"genre", 4},
                 {"c_t", beginOf(*this, number) + (capture + 1) * betweenCaptures},
                 {"atkName", managerRowWithId(club, attacker)["name"]}});
  }
  std::ranges::stable_sort(events.mutableElements(), {}, by("c_t"));
  return events;
}

bool War::isSeized() const {
  for (const auto& [post, pid] : state()["guards"].entries())
    if (pid == club.info["_id"]) return guards(round(), false)[post]["seizeCnt"].num() >= seizuresPerCapture;
  return false;
}

Value War::battle(int number, int attacker) const {
  const Value group = state()["group"];
  const int defender = (attacker + number) % guilds;
  const bool isOver = number < round();
  int captures = isOver ? capturedByOthers(attacker, number) : 0, seizures = seizuresPerCapture * captures;
  if (attacker == 0 || defender == 0) {
    captures = seizures = 0;
    for (const auto& [post, guard] : guards(number, attacker == 0).entries()) {
      captures += guard["seizeCnt"].num() >= seizuresPerCapture;
      seizures += guard["seizeCnt"].toint();
    }
  }
  const Value battle = {{"atkGid", group[attacker]},
                        {"defGid", group[defender]},
                        {"seizeCnt", seizures},
                        {"captureCnt", captures},
                        {"ret", captures >= capturesToWin ? 1
                                : isOver                  ? 0
                                                          : -1}};
  const Value buffs = roundRecord(number)["buffs"];
  if (attacker == 0) battle.set("atkBuff", buffs["atkBuff"]);
  if (defender == 0) battle.set("defBuff", buffs["defBuff"]);
  return battle;
}

Value War::schedule(bool isComplete) const {
  const Value list = Value::record();
  for (int number = 1; number <= (isComplete ? roundCount : round() - 1); ++number) {
    const Value battles = Value::list();
    for (int attacker = 0; attacker < guilds; ++attacker)
      if (isComplete || attacker == 0 || (attacker + number) % guilds == 0)
        battles.push(battle(number, attacker));
    list.set(std::to_string(number), {{"date", dayOf(beginOf(*this, number))}, {"list", battles}});
  }
  return list;
}

Value War::ranking() const {
  const Value table = Value::list();
  for (int index = 0; index < guilds; ++index) {
    int won = 0, captured = 0, seized = 0;
    for (int number = 1; number < round(); ++number) {
      const Value attack = battle(number, index);
      won += attack["ret"].toint();
      captured += attack["captureCnt"].toint();
      seized += attack["seizeCnt"].toint();
    }
    table.push({{"gid", state()["group"][index]},
                {"active", 100 * (guilds - index)},
                {"successCnt", won},
                {"captureCnt", captured},
                {"seizeCnt", seized}});
  }
  std::ranges::stable_sort(table.mutableElements(), std::greater(), [](const Value& row) {
    return std::pair(row["successCnt"].num(), row["captureCnt"].num());
  });
  return table;
}

Value War::group() const {
  const Value guildsById = Value::record();
  for (const Value& gid : state()["group"].items()) {
    const Value guild = findGuild(club, gid);
    guildsById.set(gid.text(), {{"name", guild["name"]},
                                {"eid", guild["eid"]},
                                {"cumulativeTotalLastWeek", guild["cumulativeTotal"]}});
  }
  return guildsById;
}

Value War::record() const {
  const Value table = ranking();
  int rank = 1;
  while (table[rank - 1]["gid"] != state()["group"][0]) ++rank;
  return {{"period", state()["period"]},
          {"level", state()["level"]},
          {"reward", {{"level", state()["level"]}, {"rank", rank}}},
          {"list", group()},
          {"schedule", schedule(false)}};
}

}  // namespace club
