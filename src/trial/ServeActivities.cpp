// What is on for a while: the list of all activities, when they begin and end, how their rewards are claimed,
// and those that reward what a club does anyway.
#include <algorithm>
#include <cmath>
#include <vector>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "trial/Activities.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr double begun = 2 * aDay;  // before a club comes for the first time: it finds them all
constexpr int never = 10'000;       // days
constexpr int unseen = -2, waiting = 0, quiet = 1;      // how a tab is marked
constexpr int unearned = -1, earned = 0, received = 1;  // the status of a reward
constexpr double perActivity = 100;                     // ids of rewards

// How many days the manager was here, and by kind: from when until when an activity is on, the totals from which it
// counts, which of its tabs were seen, and which rewards he had. `aside` has the same of another period, as texts.
Value known(const SampleAccount& club) {
  return club.remembered("activities", {{"days", 0},
                                        {"aside", Value::record()},
                                        {"periods", Value::record()},
                                        {"before", Value::record()},
                                        {"seen", Value::record()},
                                        {"had", Value::record()}});
}
Value knownOf(const SampleAccount& club, const char* what, const Value& kind) {
  const Value all = known(club)[what];
  if (!all[kind].isRecord()) all.set(kind, Value::record());
  return all[kind];
}

// ---- Rewards for what a club does ----

double spent(const SampleAccount& club) { return club.remembered("spent")["d"].num(); }
double recharged(const SampleAccount& club) { return club.info["vip"]["d"].num(); }
double daysHere(const SampleAccount& club) { return known(club)["days"].num(); }
double raisedSkills(const SampleAccount& club) { return club.remembered("raised")["skills"].num(); }

struct Step {
  double condition;
  const char* currency;
  double amount;
};
struct Rewarding {
  const char *kind, *name, *desc;
  double (*done)(const SampleAccount&);
  const char* told;  // before the condition
  Step steps[3];
  int lasts, pause;
  int id = 1;
};
constexpr Rewarding rewarding[] = {
    {"CumulativeConsumeSelf",
     "Spending Rewards",
     "Rewards for the diamonds that you spend in your first days.",
     spent,
     "",
     {{100, "m", 50'000}, {500, "sp", 60}, {2'000, "d", 200}},
     10,
     never},
    {"CumulativeConsume",
     "Big Spenders",
     "Every diamond that you spend counts.",
     spent,
     "",
     {{200, "m", 80'000}, {1'000, "d", 100}, {5'000, "d", 600}},
     12,
     6},
    {"CumulativeConsume",
     "Harbour Sale",
     "Every diamond that you spend counts here, too.",
     spent,
     "",
     {{150, "m", 60'000}, {800, "sp", 60}, {3'000, "d", 300}},
     12,
     6,
     2},
    {"SerialConsume",
     "Spending Week",
     "Spend some diamonds every day.",
     spent,
     "Diamonds spent: ",
     {{50, "m", 30'000}, {300, "m", 200'000}, {900, "d", 90}},
     7,
     14},
    {"CumulativePay",
     "Recharge Rewards",
     "Rewards for all that you recharge.",
     recharged,
     "",
     {{60, "m", 100'000}, {300, "d", 60}, {980, "d", 200}},
     9,
     5},
    {"CumulativeLogin",
     "Loyal Managers",
     "Come back every day.",
     daysHere,
     "Days here: ",
     {{1, "m", 20'000}, {3, "d", 50}, {7, "d", 150}},
     10,
     4},
    {"SkillReward",
     "Skill Week",
     "Raise the skills of your players.",
     raisedSkills,
     "",
     {{1, "m", 50'000}, {5, "d", 30}, {20, "d", 100}},
     7,
     7},
};

Value recordOf(const SampleAccount& club, const Rewarding& activity) {
  const Value rows = Value::list();
  for (const auto& [condition, currency, amount] : activity.steps)
    rows.push({{"value", sinceBegin(club, activity.kind, activity.done(club))},
               {"condition", condition},
               {"conditionDesc", activity.told + Value(condition).text()},
               {"contents", Value::record({{currency, amount}})}});
  return {{"id", activity.id}, {"list", rewardRows(club, activity.kind, rows, activity.id)}};
}

void countDays(const SampleAccount& club, const GameServer& server) {
  const Value done = today(club, server), activities = known(club);
  if (done["here"].truth()) return;
  done.set("here", true);
  activities.set("days", activities["days"].num() + 1);
}

// ---- The list ----

Value completed(const SampleAccount& club, const Value& record, const char* kind, const char* name,
                const char* desc, double now) {
  const auto [begins, ends] = periodOf(club, kind);
  const Value common = {{"type", kind},
                        {"id", 1},
                        {"name", name},
                        {"desc", desc},
                        {"sort", tables()["ActivitySort"][kind]["sortID"]},
                        {"beginTime", begins},
                        {"endTime", ends},
                        {"remainTime", ends - now},
                        {"serverTime", now}};
  for (const auto& [field, value] : common.entries())
    if (!record.has(field)) record.set(field, value);
  return record;
}

Value activitiesOf(const SampleAccount& club, const GameServer& server) {
  const Value list = Value::list();
  const auto add = [&](const auto& activity, const Value& record) {
    if (record.isRecord())
      list.push(completed(club, record, activity.kind, activity.name, activity.desc, server.now()));
  };
  for (const Rewarding& each : rewarding)
    if (isOn(club, server, each.kind)) add(each, recordOf(club, each));
  for (const ServedActivity& each : registered<ServedActivity>())
    if (isOn(club, server, each.kind)) add(each, each.record(club, server));
  return list;
}

bool hasEarned(const Value& activity) {
  for (const Value& row : activity["list"].items())
    if (row["status"] == earned) return true;
  return activity["waits"].truth();
}

int markOf(const SampleAccount& club, const Value& activity) {
  if (hasEarned(activity)) return waiting;
  return knownOf(club, "seen", activity["type"]).has(activity["id"].text()) ? quiet : unseen;
}

Value marks(const SampleAccount& club, const GameServer& server) {
  const Value all = Value::record();
  for (const Value& activity : activitiesOf(club, server).items()) {
    const Value kind = activity["type"];
    if (!all.has(kind)) all.set(kind, Value::record());
    all[kind].set(activity["id"].text(), markOf(club, activity));
  }
  return all;
}

// ---- What is claimed ----

Value rewardsOf(const SampleAccount& club, const GameServer& server, const Value& kind) {
  const Value all = Value::list();
  const auto add = [&all](const Value& rows) {
    for (const Value& row : rows.items()) all.push(row);
  };
  for (const Value& activity : activitiesOf(club, server).items())
    if (activity["type"] == kind) add(activity["list"]);
  for (const auto& [elsewhere, rows] : registered<ServedRewards>())
    if (kind == elsewhere) add(rows(club, server));
  return all;
}

Value claim(const SampleAccount& club, const GameServer& server, const Value& kind, const Value& subID) {
  for (const Value& row : rewardsOf(club, server, kind).items()) {
    if (row["subID"].text() != subID.text()) continue;
    if (row["status"] != earned) throw Refused{"There is nothing to collect here."};
    knownOf(club, "had", kind).set(subID.text(), true);
    return {{"contents", club.give(row["contents"])}};
  }
  throw Refused{"This event is over."};
}

// ---- When they are on ----

struct Turn {
  const char* kind;
  int lasts, pause;
};
std::vector<Turn> turns() {
  std::vector<Turn> all;
  for (const Rewarding& each : rewarding) all.push_back({each.kind, each.lasts, each.pause});
  for (const ServedActivity& each : registered<ServedActivity>())
    all.push_back({each.kind, each.lasts, each.pause});
  return all;
}

// Of a period, with what a mode remembers under the kind
constexpr const char* ofAPeriod[] = {"periods", "before", "seen", "had"};

Value memoryOf(const SampleAccount& club, const char* kind) {
  const Value memory = Value::record();
  memory.set("own", club.state[kind].clone());
  for (const char* what : ofAPeriod) memory.set(what, known(club)[what][kind].clone());
  return memory;
}

void remember(const SampleAccount& club, const char* kind, const Value& memory) {
  for (const char* what : ofAPeriod) known(club)[what].set(kind, memory[what]);
  if (club.state.has(kind)) club.state[kind].clear();
  for (const auto& [field, value] : memory["own"].entries()) club.remembered(kind).set(field, value);
}

void begin(const SampleAccount& club, const Turn& turn, double midnight) {
  const Value periods = known(club)["periods"];
  if (!periods.has(turn.kind)) periods.set(turn.kind, Value::record());
  periods[turn.kind].set("begins", midnight);
  periods[turn.kind].set("ends", midnight + turn.lasts * aDay);
}

bool isNow(const Turn& turn, const Value& period, double midnight) {
  return period["begins"].num() <= midnight && midnight < period["ends"].num() + turn.pause * aDay;
}

// Rewards can be earned anew. But the device's date may be wrong, or have been: who has paid for something finds it
// again once the date is right. So the last period is put aside, and what was done in the future counts now.
void goOn(const SampleAccount& club, const Turn& turn, double midnight) {
  const Value last = memoryOf(club, turn.kind), aside = known(club)["aside"],
              before = readJson(aside[turn.kind].text());
  const bool wasFuture = last["periods"]["begins"].num() > midnight,
             isBack = isNow(turn, before["periods"], midnight);
  aside.set(turn.kind, writeJson(last));
  if (!isBack) {
    if (!wasFuture) remember(club, turn.kind, Value::record());
    begin(club, turn, midnight);
    return;
  }
  remember(club, turn.kind, before);
  if (!wasFuture) return;
  unite(knownOf(club, "had", turn.kind), last["had"]);
  unite(club.remembered(turn.kind), last["own"]);
}

void beginInTime(const SampleAccount& club, const GameServer& server) {
  const double midnight = std::floor(server.now() / aDay) * aDay;
  bool isNew = false;
  for (const Turn& turn : turns()) {
    const Value period = known(club)["periods"][turn.kind];
    if (!period.isRecord()) {
      begin(club, turn, midnight - begun);
      known(club)["periods"][turn.kind].set("isFirst", true);
    } else if (!isNow(turn, period, midnight)) {
      goOn(club, turn, midnight);
      isNew = true;
    }
  }
  if (isNew) activitiesOf(club, server);  // each notes the total from which it counts
}

SERVE([](const SampleAccount& club, GameServer& server) {
  server.beforeEach([=, &server] {
    beginInTime(club, server);
    countDays(club, server);
  });
  server.counter("activity", [=, &server] { return marks(club, server); });
  server.on("activity/activityList",
            [=, &server](const Value&) -> Value { return {{"list", activitiesOf(club, server)}}; });
  server.on("activity/read", [=](const Value& body) -> Value {
    knownOf(club, "seen", body["type"]).set(body["id"].text(), true);
    return Value::record();
  });
  server.on("activity/receiveLateGift",
            [=, &server](const Value& body) { return claim(club, server, "BelatedGift", body["subID"]); });
  for (const char* path : {"activity/cumulativeConsume", "activity/cumulativeLogin", "activity/firstPay",
                           "activity/receive", "activity/activityTimeLimitChallengeReceiveReward"})
    server.on(path,
              [=, &server](const Value& body) { return claim(club, server, body["type"], body["id"]); });
});

}  // namespace

Period periodOf(const SampleAccount& club, const std::string& kind) {
  const Value period = known(club)["periods"][kind];
  return {period["begins"].num(), period["ends"].num()};
}

bool isOn(const SampleAccount& club, const GameServer& server, const std::string& kind) {
  return server.now() < periodOf(club, kind).ends;
}

double sinceBegin(const SampleAccount& club, const std::string& kind, double total, const char* of) {
  if (known(club)["periods"][kind]["isFirst"].truth()) return total;
  const Value before = knownOf(club, "before", kind);
  if (!before.has(of)) before.set(of, total);
  return total - before[of].num();
}

void unite(const Value& done, const Value& more) {
  for (const auto& [what, value] : more.entries())
    if (done[what].isRecord())
      unite(done[what], value);
    else if (!done.has(what) || (value.isNumber() && value.num() > done[what].num()))
      done.set(what, value.clone());
}

Value rewardRows(const SampleAccount& club, const std::string& kind, const Value& rows, int id) {
  const Value had = knownOf(club, "had", kind);
  double subID = perActivity * (id - 1);
  for (const Value& row : rows.items()) {
    if (++subID; !row.has("subID")) row.set("subID", subID);
    if (!row.has("status"))
      row.set("status", row["value"].num() >= row["condition"].num() ? earned : unearned);
    if (had.has(row["subID"].text())) row.set("status", received);
  }
  return rows;
}

}  // namespace club
