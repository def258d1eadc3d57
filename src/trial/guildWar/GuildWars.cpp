#include "trial/guildWar/GuildWars.h"

#include <algorithm>

#include "core/Format.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "trial/Managers.h"
#include "trial/Timers.h"

namespace club {
using namespace guildWar;

namespace {

constexpr double phaseDuration = 20, roundDuration = 300, captureInterval = 40;  // seconds
// Colleagues capture one post too few for a win, so that the player can decide the round.
constexpr int maxCapturesByColleagues = capturesToWin - 1, maxCapturesByRivals = 3;

std::string dateText(double moment) {
  const DateTime date = dateTimeOf(moment);
  return format("%04d%02d%02d", date.year, date.month, date.day);
}

Value guardOf(const TrialClub& club, const Value& pid) {
  const Value manager = managerRowForGuild(club, pid);
  return {{"pid", manager["_id"]},
          {"sid", manager["sid"]},
          {"name", manager["name"]},
          {"lvl", manager["lvl"]},
          {"logo", manager["logo"]}};
}

Value defaultGuardPids(const Value& guild) {
  const Value guards = Value::record();
  for (const auto& [pid, member] : guild["members"].entries())
    if (guards.size() < guardPostCount) guards.set(std::to_string(guards.size() + 1), pid);
  return guards;
}

double powerDifference(const Value& guild, double power) {
  double sum = 0;
  for (const auto& [post, pid] : defaultGuardPids(guild).entries())
    sum += relativePowerDifference(managerRow(pid)["power"].num(), power);
  return sum;
}

bool haveCommonMembers(const Value& guild, const Value& otherGuild) {
  for (const auto& [pid, member] : guild["members"].entries())
    if (otherGuild["members"].has(pid.text())) return true;
  return false;
}

std::vector<Value> rivalsFor(const TrialClub& club) {
  std::vector<Value> rivals = allGuilds(club);
  std::erase_if(rivals, [ownGuild = guildOf(club)](const Value& guild) {
    return guild["members"].size() < guardPostCount || haveCommonMembers(guild, ownGuild);
  });
  std::ranges::stable_sort(rivals, {}, [power = managerRow(club)["power"].num()](const Value& guild) {
    return powerDifference(guild, power);
  });
  rivals.resize(War::guildCount - 1);
  return rivals;
}

// Invents how many posts another guild captures, from 2 to 9.
int capturedByOthers(int attacker, int round) { return 2 + attacker / 3 + (2 * attacker + 5 * round) % 6; }

double startOfRound(const War& war, int round) {
  return war.state()["signedAt"].num() + 3 * phaseDuration + (round - 1) * roundDuration;
}

// Guilds that the player hasn't founded have already won wars, which unlocks the first three levels.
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
                   {"guards", defaultGuardPids(guild)}});
  return wars[gid];
}

Value attackersOf(const War& war, int round, bool isAttack) {
  const Value attackers = Value::list(), guild = isAttack ? guildOf(war.club) : war.rival(round, false);
  for (const auto& [pid, member] : guild["members"].entries())
    if (pid != war.club.info["_id"]) attackers.push(pid);
  return attackers;
}

// Returns how many posts the player's colleagues (`isAttack`) or the rivals have captured so far.
int capturesIn(const War& war, int round, bool isAttack) {
  const Value maxLosses = war.roundRecord(round)["maxLosses"];  // absent without a defence buff
  const int maxLostPosts = maxLosses.isAbsent() ? maxCapturesByRivals : maxLosses.toint(),
            limit = std::min(isAttack ? maxCapturesByColleagues : maxLostPosts,
                             static_cast<int>(attackersOf(war, round, isAttack).size()));
  const double secondsFought = war.server.now() - startOfRound(war, round);
  return std::clamp(static_cast<int>(secondsFought / captureInterval), 0, limit);
}

}  // namespace

Value guildWarWinCountsByLevel(const TrialClub& club) {
  const Value firstPlaces = Value::record();
  for (const auto& [gid, war] : club.modeState("guildWars").entries())
    for (const auto& [level, times] : war["first"].entries())
      firstPlaces.add(level, times.num() - initialFirstPlaces(gid)[level].num());
  return firstPlaces;
}

Value War::state() const { return stateOf(club); }

// Between two requests, `club.now()` is the time of the last request.
double War::secondsSinceFirstRoundBegan() const { return server.now() - startOfRound(*this, 1); }

War::Phase War::phase() const {
  if (!state().has("signedAt")) return NotSigned;
  const double elapsed = secondsSinceFirstRoundBegan();
  return elapsed < -2 * phaseDuration           ? Signed
         : elapsed < -phaseDuration             ? Grouping
         : elapsed < 0                          ? Preparing
         : elapsed < roundCount * roundDuration ? Fighting
                                                : Over;
}

int War::currentRound() const {
  if (phase() == Over) return roundCount + 1;
  return phase() == Fighting ? static_cast<int>(secondsSinceFirstRoundBegan() / roundDuration) + 1 : 0;
}

double War::secondsUntilNextStep() const {
  switch (phase()) {
    case Fighting: return roundDuration * currentRound() - secondsSinceFirstRoundBegan();
    case Signed: return -secondsSinceFirstRoundBegan() - 2 * phaseDuration;
    case Grouping: return -secondsSinceFirstRoundBegan() - phaseDuration;
    case Preparing: return -secondsSinceFirstRoundBegan();
    default: return secondsUntilTomorrow(club);
  }
}

int War::highestUnlockedLevel() const {
  int level = 1;
  while (level < warLevelCount && state()["first"][std::to_string(level)].num() >= level) ++level;
  return level;
}

bool War::canPlayerAct() const {
  if (phase() == Fighting)
    return roundRecord(currentRound())["attacks"].num() < attacksPerRound && !isSeized();
  return (phase() == NotSigned || phase() == Over) && hasGuildLeaderRights(club);
}

void War::signUp(int level) const {
  const Value war = state(), group = Value::list({guildOf(club)["gid"]});
  if (phase() == Over) {
    war.set("previous", rankingAndSchedule());
    war["past"].push(record());
    if (war["past"].size() > maxPastWars) war["past"].take(0);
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

Value War::roundRecord(int round) const {
  const Value rounds = state()["rounds"];
  const std::string key = std::to_string(round);
  if (!rounds.has(key))
    rounds.set(key, {{"seized", Value::record()},
                     {"events", Value::record()},
                     {"attacks", 0},
                     {"deployed", 0},
                     {"buffs", Value::record()}});
  return rounds[key];
}

Value War::rival(int round, bool isAttack) const {
  return requireGuild(club, state()["group"][isAttack ? round : guildCount - round]);
}

std::vector<War::AttacksWon> War::attacksWonPerPost(int round, bool isAttack) const {
  std::vector<AttacksWon> wonAttacksByPost(guardPostCount + 1);  // posts are numbered from 1
  if (round == 0) return wonAttacksByPost;
  const int totalByOthers = wonAttacksPerCapture * capturesIn(*this, round, isAttack);
  int previousCount = 0;  // others begin at the highest post
  for (int post = guardPostCount; post > 0; --post) {
    const int byPlayer = isAttack ? roundRecord(round)["seized"][std::to_string(post)].toint() : 0,
              byOthers = std::clamp(wonAttacksPerCapture - byPlayer, 0, totalByOthers - previousCount);
    wonAttacksByPost[static_cast<size_t>(post)] = {
        .byPlayer = byPlayer, .byOthers = byOthers, .byOthersOnHigherPosts = previousCount};
    previousCount += byOthers;
  }
  return wonAttacksByPost;
}

Value War::guards(int round, bool isAttack) const {
  const Value guardsByPost = Value::record(), guild = isAttack ? rival(round, true) : guildOf(club),
              pidsByPost = isAttack ? defaultGuardPids(guild) : state()["guards"];
  const std::vector<AttacksWon> wonAttacksByPost = attacksWonPerPost(round, isAttack);
  for (int post = 1; post <= guardPostCount; ++post) {
    const std::string key = std::to_string(post);
    const AttacksWon& attacksOnPost = wonAttacksByPost[static_cast<size_t>(post)];
    const int wonAttackCount = attacksOnPost.byPlayer + attacksOnPost.byOthers;
    const bool hasGuard = guild["members"].has(pidsByPost[key].text());
    if (!hasGuard && wonAttackCount == 0) continue;
    const Value guard = hasGuard ? guardOf(club, pidsByPost[key]) : Value::record();
    guard.set("seizeCnt", wonAttackCount);
    guardsByPost.set(key, guard);
  }
  return guardsByPost;
}

Value War::history(int round, bool isAttack, const std::string& post) const {
  const Value ownEvents = roundRecord(round)["events"][post], attackers = attackersOf(*this, round, isAttack);
  const Value events = isAttack && ownEvents.isList() ? ownEvents.clone() : Value::list();
  const AttacksWon attacksOnPost =
      attacksWonPerPost(round, isAttack)[static_cast<size_t>(Value(post).toint())];
  for (int attack = attacksOnPost.byOthersOnHigherPosts;
       attack < attacksOnPost.byOthersOnHigherPosts + attacksOnPost.byOthers; ++attack) {
    const int capture = attack / wonAttacksPerCapture;
    const Value attacker = attackers[static_cast<size_t>(capture) % attackers.size()];
    events.push({{"genre", SeizureEvent},
                 {"c_t", startOfRound(*this, round) + (capture + 1) * captureInterval},
                 {"atkName", managerRowForGuild(club, attacker)["name"]}});
  }
  std::ranges::stable_sort(events.mutableElements(), {}, numericField("c_t"));
  return events;
}

// Posts that have been captured already stay captured.
void War::applyDefenceBuff(int round, double percent) const {
  roundRecord(round).set("maxLosses", std::max(capturesIn(*this, round, false),
                                               static_cast<int>(maxCapturesByRivals * (1 - percent / 100))));
}

bool War::isSeized() const {
  for (const auto& [post, pid] : state()["guards"].entries())
    if (pid == club.info["_id"])
      return guards(currentRound(), false)[post]["seizeCnt"].num() >= wonAttacksPerCapture;
  return false;
}

Value War::battle(int round, int attacker) const {
  const Value group = state()["group"];
  const int defender = (attacker + round) % guildCount;
  const bool isOver = round < currentRound();
  int captures = isOver ? capturedByOthers(attacker, round) : 0,
      wonAttackCount = wonAttacksPerCapture * captures;
  if (attacker == 0 || defender == 0) {  // only the battles of the player's guild really take place
    captures = wonAttackCount = 0;
    for (const auto& [post, guard] : guards(round, attacker == 0).entries()) {
      captures += guard["seizeCnt"].num() >= wonAttacksPerCapture;
      wonAttackCount += guard["seizeCnt"].toint();
    }
  }
  const Value battle = {{"atkGid", group[attacker]},
                        {"defGid", group[defender]},
                        {"seizeCnt", wonAttackCount},
                        {"captureCnt", captures},
                        {"ret", captures >= capturesToWin ? 1
                                : isOver                  ? 0
                                                          : -1}};
  const Value buffs = roundRecord(round)["buffs"];
  if (attacker == 0) battle.set("atkBuff", buffs["atkBuff"]);
  if (defender == 0) battle.set("defBuff", buffs["defBuff"]);
  return battle;
}

Value War::schedule(bool isComplete) const {
  const Value list = Value::record();
  for (int round = 1; round <= (isComplete ? roundCount : currentRound() - 1); ++round) {
    const Value battles = Value::list();
    for (int attacker = 0; attacker < guildCount; ++attacker)
      if (isComplete || attacker == 0 || (attacker + round) % guildCount == 0)
        battles.push(battle(round, attacker));
    list.set(std::to_string(round), {{"date", dateText(startOfRound(*this, round))}, {"list", battles}});
  }
  return list;
}

Value War::ranking() const {
  const Value table = Value::list();
  for (int index = 0; index < guildCount; ++index) {
    int winCount = 0, captureCount = 0, wonAttackCount = 0;
    for (int round = 1; round < currentRound(); ++round) {
      const Value attack = battle(round, index);
      winCount += attack["ret"].toint();
      captureCount += attack["captureCnt"].toint();
      wonAttackCount += attack["seizeCnt"].toint();
    }
    const Value gid = state()["group"][index];
    table.push({{"gid", gid},
                {"active", guildProfile(club, requireGuild(club, gid))["cumulativeTotalLastThreeDay"]},
                {"successCnt", winCount},
                {"captureCnt", captureCount},
                {"seizeCnt", wonAttackCount}});
  }
  std::ranges::stable_sort(table.mutableElements(), std::greater(), [](const Value& row) {
    return std::pair(row["successCnt"].num(), row["captureCnt"].num());
  });
  return table;
}

Value War::group() const {
  const Value guildsById = Value::record();
  for (const Value& gid : state()["group"].items()) {
    const Value guild = requireGuild(club, gid);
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

Value War::rankingAndSchedule() const {
  if (phase() < Preparing && state().has("previous")) return state()["previous"].clone();
  return {{"period", state()["period"]},
          {"round", std::min(currentRound(), roundCount)},
          {"rank", ranking()},
          {"list", group()},
          {"schedule", schedule(true)}};
}

}  // namespace club
