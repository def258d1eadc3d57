// What the club may achieve: the tasks of the day and of the whole game, and a newcomer's carnival and gifts.
// How far each has come follows from the club itself, or from how often something was done.
#include <algorithm>
#include <cmath>
#include <map>
#include <span>

#include "core/AccountConstants.h"
#include "core/Format.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/Activities.h"
#include "trial/Grounds.h"
#include "trial/MonthCards.h"
#include "trial/Serve.h"
#include "trial/Welcome.h"

namespace club {
namespace {

constexpr int rushTickets = 702, allInADaysWork = 730;  // tasks of the day,
constexpr int firstWork = 711, lastWork = 720;          // and those that the second one counts
constexpr const char *carnivalKind = "BeginnerCarnival", *giftsKind = "SevenDayLogin";

struct Life;
using Progress = double (*)(const Life&);

struct Life {
  const SampleAccount& club;
  const GameServer& server;
  mutable std::map<Progress, double> known = {};

  double done(const char* path) const { return timesDone(club, path); }
  double today(const char* path) const { return timesToday(club, server, path); }

  // Worked out once: many tasks ask for the same, with every answer.
  double progress(Progress of) const {
    const auto [found, isNew] = known.try_emplace(of);
    if (isNew) found->second = of(*this);
    return found->second;
  }
};

// ---- What the club is ----

double level(const Life& of) { return of.club.info["lvl"].num(); }
double power(const Life& of) { return lineOf(of.club)["power"].num(); }
double collected(const Life& of) { return static_cast<double>(of.club.players().size()); }
double most(const Life& of, const char* field) {
  double highest = 0;
  for (const Value& card : of.club.player["cards"].items()) highest = std::max(highest, card[field].num());
  return highest;
}
double cleared(const Life& of, const std::string& stage) {
  return of.club.player["quest"]["list"][stage]["star"].num() > 0;
}
double chaptersCleared(const Life& of) {
  double chapters = 0;
  for (const auto& [id, row] : tables()["QuestBase"].entries())
    if (const Value stages = row["questList"]; stages.size() > 0)
      chapters += cleared(of, stages[stages.size() - 1].text());
  return chapters;
}
bool isMealtime(const Life& of, int from, int to) {
  const int hour = dateOf(of.server.now()).hour;
  return from <= hour && hour < to;
}
double workOfToday(const Life& of);
double stadium(const Life& of) { return groundsOf(of.club, of.server)["list"]["Stadium"]["lvl"].num(); }

// ---- How far each kind of task has come, by `class` and `order1` of the main ones, else by id ----

struct Measured {
  int id;
  Progress progress;
};
constexpr Measured mainTasks[] = {{2, level},
                                  {3, [](const Life& of) { return of.club.player["leagueDiff"].num(); }},
                                  {4, [](const Life& of) { return most(of, "lvl"); }},
                                  {5, [](const Life& of) { return most(of, "upgrade"); }},
                                  {6, power},
                                  {7, [](const Life& of) { return of.done("card/skillLvlUp"); }},
                                  {8, stadium},
                                  {9, [](const Life& of) { return of.done("letter/receive"); }},
                                  {10, collected}};

constexpr Measured otherTasks[] = {
    {2301, [](const Life& of) { return of.done("quest/accept"); }},
    {2302, [](const Life& of) { return 8 * chaptersCleared(of); }},
    {2303, [](const Life& of) { return of.done("team/save"); }},
    {2304, [](const Life& of) { return of.done("team/save"); }},
    {2305, power},
    {2306, [](const Life& of) { return of.club.remembered("signs")["lastDay"].num(); }},
    {2307, [](const Life& of) { return of.club.info["friendsCount"].num(); }},
    {2308, [](const Life& of) { return of.done("friends/donateSp"); }},
    {2309, [](const Life& of) { return of.done("friends/match"); }},
    {2310, [](const Life& of) { return of.done("transfer/sign"); }},
    {2311, [](const Life& of) { return of.done("league/start"); }},
    {2312, [](const Life& of) { return of.done("littleGame/play"); }},
    {2313, [](const Life& of) { return most(of, "lvl"); }},
    {2314, [](const Life& of) { return of.done("honor/receive"); }},
    {2315, [](const Life& of) { return of.done("card/advance"); }},
    {monthCard, [](const Life& of) { return 1.0 * (daysLeft(of.club, of.server, monthCard) > 0); }},
    {supremeMonthCard,
     [](const Life& of) { return 1.0 * (daysLeft(of.club, of.server, supremeMonthCard) > 0); }},
    {rushTickets, [](const Life&) { return 1.0; }},
    {703, [](const Life& of) { return 1.0 * isMealtime(of, 12, 14); }},
    {704, [](const Life& of) { return 1.0 * isMealtime(of, 18, 20); }},
    {711, [](const Life& of) { return of.today("quest/accept"); }},
    {712, [](const Life& of) { return of.today("quest/accept"); }},
    {713, [](const Life& of) { return of.today("league/start"); }},
    {714, [](const Life& of) { return of.today("ladder/start"); }},
    {715, [](const Life& of) { return of.today("friends/donateSp"); }},
    {716, [](const Life& of) { return of.today("littleGame/play"); }},
    {717, [](const Life& of) { return of.today("transfer/refresh"); }},
    {718, [](const Life& of) { return of.today("card/addExp"); }},
    {719, [](const Life& of) { return of.today("store/one"); }},
    {720, [](const Life& of) { return of.today("guild/challengeStart"); }},
    {allInADaysWork, workOfToday},
    {3001, [](const Life& of) { return of.today("reward/finishCondition"); }}};

double progressOf(const Life& of, const Value& id, const Value& row) {
  const Value condition = row["condition"];
  if (row["type"] == RewardTaskType::Clearance) return cleared(of, condition.text());
  if (row["type"] == RewardTaskType::StrengthenPlayer) {  // "Welgarth1=3"
    const std::string text = condition.text(), cid = text.substr(0, text.find('='));
    double highest = 0;
    for (const Value& card : of.club.player["cards"].items())
      if (card["cid"] == cid) highest = std::max(highest, card["lvl"].num());
    return highest;
  }
  const bool isMain = row["class"] == TASK_TYPE::MAIN;
  const std::span<const Measured> known = isMain ? std::span<const Measured>(mainTasks) : otherTasks;
  const auto found = std::ranges::find(known, isMain ? row["order1"].toint() : id.toint(), &Measured::id);
  return found == known.end() ? 0 : of.progress(found->progress);
}

double targetOf(const Value& row) {
  const std::string text = row["condition"].text();
  if (row["type"] == RewardTaskType::Clearance) return 1;
  return Value(text.substr(text.find('=') + 1)).num();
}

double workOfToday(const Life& of) {
  double done = 0;
  for (int id = firstWork; id <= lastWork; ++id)
    if (const Value row = tables()["SystemReward"][std::to_string(id)]; row.isRecord())
      done += progressOf(of, id, row) >= targetOf(row);
  return done;
}

// ---- The tasks ----

// What was received; that of the day is there again tomorrow.
Value receivedTasks(const Life& of, const Value& row) {
  const Value kept =
      row["class"] == TASK_TYPE::DAILY ? today(of.club, of.server) : of.club.remembered("tasks");
  if (!kept.has("receivedTasks")) kept.set("receivedTasks", Value::record());
  return kept["receivedTasks"];
}

int stateOf(const Life& of, const Value& id, const Value& row) {
  if (receivedTasks(of, row).has(id.text())) return RewardStatus::Received;
  return RewardStatus::earnedIf(progressOf(of, id, row) >= targetOf(row));
}

constexpr const char* groups[] = {"", "New", "Main", "Daily"};  // by `class`

Value tasksOf(const Life& of) {
  const Value all = Value::record();
  for (const auto& [id, row] : tables()["SystemReward"].entries()) {
    const char* const kind = groups[row["class"].toint()];
    if (!all.has(kind)) all.set(kind, Value::record());
    const Value chains = all[kind], order = row["order1"];
    if (!chains.has(order.text())) chains.set(order.text(), {{"list", Value::list()}});
    const Value task = {
        {"rewardID", id}, {"state", stateOf(of, id, row)}, {"value", progressOf(of, id, row)}};
    if (const int card = id.toint(); card == monthCard || card == supremeMonthCard)
      task.set("remainDays", daysLeft(of.club, of.server, card));
    chains[order.text()]["list"].push(task);
  }
  for (const auto& [kind, chains] : all.entries()) {
    const Value list = Value::list();
    for (const auto& [order, chain] : chains.entries()) list.push(chain);
    all.set(kind, list);
  }
  return all;
}

Value rewardFor(const Life& of, const Value& id, const Value& row) {
  const Value contents = row["contents"].clone();
  if (id.toint() == rushTickets)
    contents["item"][0].set("num", tables()["VIP"][of.club.info["vip"]["lvl"]]["sweepItem"]);
  return contents;
}

Value receive(const Life& of, const Value& id) {
  const Value row = tables()["SystemReward"][id.text()];
  if (!row.isRecord() || stateOf(of, id, row) != RewardStatus::Earned)
    throw Refused{"This task isn't done yet."};
  receivedTasks(of, row).set(id.text(), 1);
  return {{"gift", of.club.give(rewardFor(of, id, row))}};
}

// ---- A newcomer's seven days ----

constexpr Measured carnivalDeeds[] = {{1, chaptersCleared},
                                      {2, level},
                                      {3, [](const Life& of) { return of.done("friends/donateSp"); }},
                                      {4, power},
                                      {5, [](const Life& of) { return of.done("card/upgrade"); }},
                                      {6, [](const Life& of) { return of.done("transfer/refresh"); }},
                                      {7, [](const Life& of) { return of.done("card/skillLvlUp"); }},
                                      {9, [](const Life& of) { return of.done("guild/openRedEnvelope"); }},
                                      {10, [](const Life& of) { return of.done("letter/receive"); }},
                                      {11, [](const Life& of) { return of.done("card/ascend"); }},
                                      {12, [](const Life& of) { return of.done("build/upgrade"); }},
                                      {13, [](const Life& of) { return of.done("card/advance"); }},
                                      {14, collected}};

double carnivalProgress(const Life& of, const Value& row) {
  const auto* found = std::ranges::find(carnivalDeeds, row["type"].toint(), &Measured::id);
  return found == std::end(carnivalDeeds) ? 0 : of.progress(found->progress);
}

Value welcome(const Life& of) { return of.club.remembered("welcome", {{"milestones", Value::record()}}); }
// From the first time that somebody asked
double sinceWelcome(const Life& of) { return timeSince(of.server, welcome(of), "began"); }
int dayOf(const Life& of) { return 1 + static_cast<int>(sinceWelcome(of) / aDay); }

double carnivalLeft(const Life& of) { return std::max(0.0, 8 * aDay - sinceWelcome(of)); }

Value carnivalTasks(const SampleAccount& club, const GameServer& server) {
  const Life of{club, server};
  const Value tasks = Value::list();
  for (const auto& [id, row] : tables()["BeginnerCarnival"].entries()) {
    const std::string condition = row["condition"].text();  // a chapter is "Q3"
    const double target = Value(condition.substr(condition.starts_with('Q'))).num(),
                 reached = carnivalProgress(of, row);
    tasks.push({{"status", RewardStatus::earnedIf(reached >= target)},
                {"value", {{"ID", id}, {"value", reached}}},
                {"contents", {{"m", 20'000 * (1 + row["type"].num())}, {"d", 5}}}});
  }
  return rewardRows(club, carnivalKind, tasks);
}
REGISTER(ServedRewards, {carnivalKind, carnivalTasks});

Value carnival(const Life& of) {
  const Value milestones = Value::list();
  for (const auto& [id, row] : tables()["BeginnerCarnivalTotalReward"].entries()) {
    const Value one = {{"ID", id}, {"condition", row["condition"]}, {"contents", row["contents"]}};
    if (welcome(of)["milestones"].has(id)) one.set("status", RewardStatus::Received);
    milestones.push(one);
  }
  return {{"beginDate", std::min(dayOf(of), 7)},
          {"remainTime", carnivalLeft(of)},
          {"type", carnivalKind},
          {"list", carnivalTasks(of.club, of.server)},
          {"option", milestones}};
}

// How many tasks are done, and how many of them wait to be collected, until today
struct Deeds {
  int done = 0, waiting = 0;
};
Deeds deedsOf(const Life& of) {
  Deeds deeds;
  for (const Value& task : carnivalTasks(of.club, of.server).items()) {
    const int category = tables()["BeginnerCarnival"][task["value"]["ID"].text()]["type"].toint();
    if ((category + 1) / 2 > dayOf(of)) continue;
    deeds.done += task["status"] != RewardStatus::Unearned;
    deeds.waiting += task["status"] == RewardStatus::Earned;
  }
  return deeds;
}
bool hasReached(const Life& of, const Value& id, const Value& milestone, int done) {
  return done >= milestone["condition"].num() && !welcome(of)["milestones"].has(id.text());
}

int waitingAtCarnival(const Life& of) {
  if (carnivalLeft(of) <= 0) return 0;
  auto [done, waiting] = deedsOf(of);
  for (const auto& [id, milestone] : tables()["BeginnerCarnivalTotalReward"].entries())
    waiting += hasReached(of, id, milestone, done);
  return waiting;
}

Value receiveMilestone(const Life& of, const Value& id) {
  const Value row = tables()["BeginnerCarnivalTotalReward"][id.text()];
  if (!row.isRecord() || !hasReached(of, id, row, deedsOf(of).done))
    throw Refused{"This reward isn't there."};
  welcome(of)["milestones"].set(id.text(), 1);
  return {{"contents", of.club.give(row["contents"])}};
}

Value giftOf(int ofDay) {
  if (ofDay == 7) return {{"card", Value::list({{{"id", "Ardoisier4"}, {"num", 1}}})}};
  return ofDay % 2 == 1 ? Value{{"m", 50'000 * ofDay}} : Value{{"d", 20 * ofDay}};
}

Value giftDays(const SampleAccount& club, const GameServer& server) {
  const int today = dayOf({club, server});
  const Value days = Value::list();
  for (int each = 1; each <= 7; ++each)
    days.push({{"condition", each},
               {"conditionDesc", "Day " + std::to_string(each)},
               {"desc", "Come back every day: the best gift waits on the seventh."},
               {"contents", giftOf(each)},
               {"status", RewardStatus::earnedIf(each <= today)}});
  return rewardRows(club, giftsKind, days);
}
REGISTER(ServedRewards, {giftsKind, giftDays});

Value gifts(const Life& of) {
  return {{"type", giftsKind},
          {"name", "Seven Days of Gifts"},
          {"value", dayOf(of)},
          {"list", giftDays(of.club, of.server)}};
}

SERVE([](const SampleAccount& club, GameServer& server) {
  server.on("reward/info", [=, &server](const Value&) -> Value {
    return {{"list", tasksOf({club, server})}, {"autoReceiveSp", 0}};
  });
  server.on("reward/receive",
            [=, &server](const Value& body) { return receive({club, server}, body["rewardID"]); });
  server.on("reward/finishCondition", [](const Value&) { return Value::record(); });
  server.on("activity/activityBeginnerCarnival",
            [=, &server](const Value&) -> Value { return {{"list", carnival({club, server})}}; });
  server.on("activity/activityBeginnerCarnivalTotal",
            [=, &server](const Value& body) { return receiveMilestone({club, server}, body["id"]); });
  server.on("activity/sevenDayLogin",
            [=, &server](const Value&) -> Value { return {{"list", gifts({club, server})}}; });
  server.counter("BeginnerCarnivalSelf", [=, &server] { return waitingAtCarnival({club, server}); });
  server.counter("reward", [=, &server]() -> Value {
    double waiting = 0;
    const Life life{club, server};
    for (const auto& [id, row] : tables()["SystemReward"].entries())
      waiting += stateOf(life, id, row) == RewardStatus::Earned;
    return waiting;
  });
});

}  // namespace

Value waysToWelcome(const SampleAccount& club, const GameServer& server) {
  const Value days = giftDays(club, server);
  const bool hasGifts = std::ranges::any_of(
      days.elements(), [](const Value& gift) { return gift["status"] != RewardStatus::Received; });
  return {{"bcShow", carnivalLeft({club, server}) > 0}, {"sevenDayShow", hasGifts}};
}

}  // namespace club
