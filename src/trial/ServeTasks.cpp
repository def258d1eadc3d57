// What the club may achieve: the tasks of the day and of the whole game. How far each has come follows from
// the club itself, or from how often something was done.
#include <algorithm>
#include <cmath>
#include <span>

#include "core/AccountConstants.h"
#include "core/Format.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "trial/Activities.h"
#include "trial/Grounds.h"
#include "trial/Life.h"
#include "trial/MonthCards.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int allInADaysWork = 730;             // a task of the day,
constexpr int firstWork = 711, lastWork = 720;  // and those that it counts

bool isMealtime(const Life& of, int from, int to) {
  const int hour = dateOf(of.club.now()).hour;
  return from <= hour && hour < to;
}
double workOfToday(const Life& of);
double stadium(const Life& of) { return groundsOf(of.club)["list"]["Stadium"]["lvl"].num(); }

// ---- How far each kind of task has come, by `class` and `order1` of the main ones, else by id ----

constexpr Measured mainTasks[] = {{2, Life::level},
                                  {3, [](const Life& of) { return of.club.player["leagueDiff"].num(); }},
                                  {4, [](const Life& of) { return of.most("lvl"); }},
                                  {5, [](const Life& of) { return of.most("upgrade"); }},
                                  {6, Life::power},
                                  {7, [](const Life& of) { return of.done("card/skillLvlUp"); }},
                                  {8, stadium},
                                  {9, [](const Life& of) { return of.done("letter/receive"); }},
                                  {10, Life::collected}};

constexpr Measured otherTasks[] = {
    {2301, Life::stagesCleared},
    {2302, Life::stagesCleared},
    {2303, [](const Life& of) { return of.done("team/save"); }},
    {2304, [](const Life& of) { return of.club.remembered("achieved")["newFormation"].num(); }},
    {2305, Life::power},
    {2306, [](const Life& of) { return daysHere(of.club); }},
    {2307, [](const Life& of) { return of.club.info["friendsCount"].num(); }},
    {2308, [](const Life& of) { return of.done("friends/donateSp"); }},
    {2309, [](const Life& of) { return of.done("friends/match"); }},
    {2310, [](const Life& of) { return of.done("transfer/sign"); }},
    {2311, [](const Life& of) { return of.done("league/start"); }},
    {2312, [](const Life& of) { return of.done("littleGame/play"); }},
    {2313, [](const Life& of) { return of.most("lvl"); }},
    {2314, [](const Life& of) { return of.done("honor/receive"); }},
    {2315, [](const Life& of) { return of.done("card/advance"); }},
    {monthCard, [](const Life& of) { return 1.0 * (daysLeft(of.club, monthCard) > 0); }},
    {supremeMonthCard, [](const Life& of) { return 1.0 * (daysLeft(of.club, supremeMonthCard) > 0); }},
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
    {719, [](const Life& of) { return of.today("store/one") + of.today("store/ten"); }},
    {720, [](const Life& of) { return of.today("guild/challengeStart"); }},
    {allInADaysWork, workOfToday},
    {3001, [](const Life& of) { return of.today("reward/finishCondition"); }}};

double progressOf(const Life& of, const Value& id, const Value& row) {
  const Value condition = row["condition"];
  if (row["type"] == RewardTaskType::Clearance) return of.hasCleared(condition.text());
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
  const Value kept = row["class"] == TASK_TYPE::DAILY ? today(of.club) : of.club.remembered("tasks");
  return kept.recordAt("receivedTasks");
}

int stateOf(const Life& of, const Value& id, const Value& row) {
  if (receivedTasks(of, row).has(id.text())) return RewardStatus::Received;
  return RewardStatus::earnedIf(progressOf(of, id, row) >= targetOf(row));
}

bool isMonthCard(const Value& id) { return id.toint() == monthCard || id.toint() == supremeMonthCard; }

constexpr const char* groups[] = {"", "New", "Main", "Daily"};  // by `class`

Value tasksOf(const Life& of) {
  const Value all = Value::record();
  for (const auto& [id, row] : tables()["SystemReward"].entries()) {
    const char* const kind = groups[row["class"].toint()];
    const Value chain = all.recordAt(kind).recordAt(row["order1"].text());
    const Value task = {
        {"rewardID", id}, {"state", stateOf(of, id, row)}, {"value", progressOf(of, id, row)}};
    if (isMonthCard(id)) task.set("remainDays", daysLeft(of.club, id.toint()));
    chain.listAt("list").push(task);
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
  if (id.toint() == rushTickets) contents["item"][0].set("num", privilege(of.club, "sweepItem"));
  return contents;
}

Value receive(const Life& of, const Value& id) {
  const Value row = tables()["SystemReward"][id.text()];
  if (!row.isRecord() || stateOf(of, id, row) != RewardStatus::Earned)
    throw Refused{"This task isn't done yet."};
  receivedTasks(of, row).set(id.text(), 1);
  if (isMonthCard(id)) useDay(of.club, id.toint());
  return {{"gift", of.club.give(rewardFor(of, id, row))}};
}

SERVE([](const SampleAccount& club, GameServer& server) {
  server.on("reward/info",
            [=](const Value&) -> Value { return {{"list", tasksOf({club})}, {"autoReceiveSp", 0}}; });
  server.on("reward/receive", [=](const Value& body) { return receive({club}, body["rewardID"]); });
  server.on("reward/finishCondition", [](const Value& body) -> Value {
    return {{body["rewardID"].text(), {{"state", RewardStatus::Earned}}}};
  });
  server.counter("reward", [=]() -> Value {
    double waiting = 0;
    const Life life{club};
    for (const auto& [id, row] : tables()["SystemReward"].entries())
      waiting += stateOf(life, id, row) == RewardStatus::Earned;
    return waiting;
  });
});

}  // namespace
}  // namespace club
