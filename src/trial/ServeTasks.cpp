// Daily tasks and career tasks. Progress is computed from the club's state, or from the number of requests.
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

constexpr int allInADaysWork = 730;             // the daily task for completing all others
constexpr int firstWork = 711, lastWork = 720;  // the tasks that it counts

bool isMealtime(const ClubProgress& of, int from, int to) {
  const int hour = dateOf(of.club.now()).hour;
  return from <= hour && hour < to;
}
double workOfToday(const ClubProgress& of);
double stadium(const ClubProgress& of) { return groundsOf(of.club)["list"]["Stadium"]["lvl"].num(); }

// ---- Progress by kind of task: `class` and `order1` for career tasks, id for others ----

constexpr ProgressGoal mainTasks[] = {
    {2, ClubProgress::level},
    {3, [](const ClubProgress& of) { return of.club.player["leagueDiff"].num(); }},
    {4, [](const ClubProgress& of) { return of.highest("lvl"); }},
    {5, [](const ClubProgress& of) { return of.highest("upgrade"); }},
    {6, ClubProgress::power},
    {7, [](const ClubProgress& of) { return of.requestCount("card/skillLvlUp"); }},
    {8, stadium},
    {9, [](const ClubProgress& of) { return of.requestCount("letter/receive"); }},
    {10, ClubProgress::collected}};

constexpr ProgressGoal otherTasks[] = {
    {2301, ClubProgress::stagesCleared},
    {2302, ClubProgress::stagesCleared},
    {2303, [](const ClubProgress& of) { return of.requestCount("team/save"); }},
    {2304, [](const ClubProgress& of) { return of.club.modeState("achieved")["newFormation"].num(); }},
    {2305, ClubProgress::power},
    {2306, [](const ClubProgress& of) { return daysPlayed(of.club); }},
    {2307, [](const ClubProgress& of) { return of.club.info["friendsCount"].num(); }},
    {2308, [](const ClubProgress& of) { return of.requestCount("friends/donateSp"); }},
    {2309, [](const ClubProgress& of) { return of.requestCount("friends/match"); }},
    {2310, [](const ClubProgress& of) { return of.requestCount("transfer/sign"); }},
    {2311, [](const ClubProgress& of) { return of.requestCount("league/start"); }},
    {2312, [](const ClubProgress& of) { return of.requestCount("littleGame/play"); }},
    {2313, [](const ClubProgress& of) { return of.highest("lvl"); }},
    {2314, [](const ClubProgress& of) { return of.requestCount("honor/receive"); }},
    {2315, [](const ClubProgress& of) { return of.requestCount("card/advance"); }},
    {monthCard, [](const ClubProgress& of) { return 1.0 * (daysLeft(of.club, monthCard) > 0); }},
    {supremeMonthCard,
     [](const ClubProgress& of) { return 1.0 * (daysLeft(of.club, supremeMonthCard) > 0); }},
    {sweepTickets, [](const ClubProgress&) { return 1.0; }},
    {703, [](const ClubProgress& of) { return 1.0 * isMealtime(of, 12, 14); }},
    {704, [](const ClubProgress& of) { return 1.0 * isMealtime(of, 18, 20); }},
    {711, [](const ClubProgress& of) { return of.today("quest/accept"); }},
    {712, [](const ClubProgress& of) { return of.today("quest/accept"); }},
    {713, [](const ClubProgress& of) { return of.today("league/start"); }},
    {714, [](const ClubProgress& of) { return of.today("ladder/start"); }},
    {715, [](const ClubProgress& of) { return of.today("friends/donateSp"); }},
    {716, [](const ClubProgress& of) { return of.today("littleGame/play"); }},
    {717, [](const ClubProgress& of) { return of.today("transfer/refresh"); }},
    {718, [](const ClubProgress& of) { return of.today("card/addExp"); }},
    {719, [](const ClubProgress& of) { return of.today("store/one") + of.today("store/ten"); }},
    {720, [](const ClubProgress& of) { return of.today("guild/challengeStart"); }},
    {allInADaysWork, workOfToday},
    {3001, [](const ClubProgress& of) { return of.today("reward/finishCondition"); }}};

double progressOf(const ClubProgress& of, const Value& id, const Value& row) {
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
  const std::span<const ProgressGoal> known = isMain ? std::span<const ProgressGoal>(mainTasks) : otherTasks;
  const auto found = std::ranges::find(known, isMain ? row["order1"].toint() : id.toint(), &ProgressGoal::id);
  return found == known.end() ? 0 : of.progress(found->progress);
}

double targetOf(const Value& row) {
  const std::string text = row["condition"].text();
  if (row["type"] == RewardTaskType::Clearance) return 1;
  return Value(text.substr(text.find('=') + 1)).num();
}

double workOfToday(const ClubProgress& of) {
  double done = 0;
  for (int id = firstWork; id <= lastWork; ++id)
    if (const Value row = tables()["SystemReward"][std::to_string(id)]; row.isRecord())
      done += progressOf(of, id, row) >= targetOf(row);
  return done;
}

// ---- The tasks ----

// Collected tasks. Daily tasks return the next day.
Value receivedTasks(const ClubProgress& of, const Value& row) {
  const Value kept = row["class"] == TASK_TYPE::DAILY ? today(of.club) : of.club.modeState("tasks");
  return kept.recordAt("receivedTasks");
}

int stateOf(const ClubProgress& of, const Value& id, const Value& row) {
  if (receivedTasks(of, row).has(id.text())) return RewardStatus::Received;
  return RewardStatus::statusFor(progressOf(of, id, row) >= targetOf(row));
}

bool isMonthCard(const Value& id) { return id.toint() == monthCard || id.toint() == supremeMonthCard; }

constexpr const char* groups[] = {"", "New", "Main", "Daily"};  // indexes are values of `class`

Value tasksOf(const ClubProgress& of) {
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

Value rewardFor(const ClubProgress& of, const Value& id, const Value& row) {
  const Value contents = row["contents"].clone();
  if (id.toint() == sweepTickets) contents["item"][0].set("num", privilege(of.club, "sweepItem"));
  return contents;
}

Value receive(const ClubProgress& of, const Value& id) {
  const Value row = tables()["SystemReward"][id.text()];
  if (!row.isRecord() || stateOf(of, id, row) != RewardStatus::Earned)
    throw Refused{"This task isn't done yet."};
  receivedTasks(of, row).set(id.text(), 1);
  if (isMonthCard(id)) useDay(of.club, id.toint());
  return {{"gift", of.club.give(rewardFor(of, id, row))}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("reward/info",
            [=](const Value&) -> Value { return {{"list", tasksOf({club})}, {"autoReceiveSp", 0}}; });
  server.on("reward/receive", [=](const Value& body) { return receive({club}, body["rewardID"]); });
  server.on("reward/finishCondition", [](const Value& body) -> Value {
    return {{body["rewardID"].text(), {{"state", RewardStatus::Earned}}}};
  });
  server.counter("reward", [=]() -> Value {
    double waiting = 0;
    const ClubProgress life{club};
    for (const auto& [id, row] : tables()["SystemReward"].entries())
      waiting += stateOf(life, id, row) == RewardStatus::Earned;
    return waiting;
  });
});

}  // namespace
}  // namespace club
