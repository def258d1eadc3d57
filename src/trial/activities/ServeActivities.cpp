// Serves the list of activities, starts and ends them, and grants their rewards.
#include <algorithm>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/LocalDay.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/honours/Honours.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr double initialAge = 2 * secondsPerDay;  // of long activities when the club is new
constexpr int maxShortDays = 5;
// Activities with a reward to collect come first, and those that cost something come last.
constexpr double sortOffsetWithoutReward = 100, sortOffsetOfOffers = 200;
// An activity costs something if its kind contains one of these words.
constexpr std::string_view offerWords[] = {"Pay",     "Consume",     "Growth",
                                           "GiftBag", "BelatedGift", "CBTDiamond"};
constexpr double rewardIdsPerActivity = 100;

constexpr const char* activityIsOverText = "This event is over.";

// Records that are cleared when an activity restarts: its dates, the club's totals before it, and the activities
// and rewards that the player has opened
constexpr const char* periodRecords[] = {"periods", "before", "seen", "had"};

Value savedState(const TrialClub& club) {
  const Value state = club.modeState("activities");
  for (const char* recordName : periodRecords) state.ensureRecordAt(recordName);
  return state;
}
Value savedRecord(const TrialClub& club, const char* recordName, const Value& kind) {
  return savedState(club)[recordName].ensureRecordAt(kind);
}

// Returns the midnight nearest to the saved end, because clock changes and other time zones shift the end.
double endOf(const Value& period) {
  const double end = period["ends"].num();
  const std::tm date = localDate(end);
  const bool isMidnight = date.tm_hour == 0 && date.tm_min == 0 && date.tm_sec == 0;  // for speed
  return isMidnight ? end : startOfLocalDay(localDayNumber(end + secondsPerDay / 2));
}

// ---- The list ----

void countDays(const TrialClub& club) {
  const Value dayRecord = today(club, "activities"), activities = savedState(club);
  if (dayRecord["here"].isTruthy()) return;
  dayRecord.set("here", true);
  activities.add("days", 1);
}

Value recordOf(const TrialClub& club, const ServerActivity& activity) {
  const Value record = isActive(club, activity.kind) ? activity.record(club) : Value();
  if (!record.isRecord()) return {};
  const double now = club.now();
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, activity.kind);
  const Value common = {{"type", activity.kind},
                        {"id", 1},
                        {"name", activity.name},
                        {"desc", activity.desc},
                        {"sort", tables()["ActivitySort"][activity.kind]["sortID"]},
                        {"beginTime", beginsAt},
                        {"endTime", endsAt},
                        {"remainTime", endsAt - now},
                        {"serverTime", now}};
  for (const auto& [field, value] : common.entries())
    if (!record.has(field)) record.set(field, value);
  return record;
}

Value activitiesOf(const TrialClub& club) {
  const Value list = Value::list();
  for (const ServerActivity& each : registeredEntries<ServerActivity>())
    if (const Value record = recordOf(club, each); record.isRecord()) list.push(record);
  return list;
}

bool hasEarned(const Value& activity) {
  for (const Value& row : activity["list"].items())
    if (row["status"] == RewardStatus::Earned) return true;
  return activity["waits"].isTruthy();
}

bool isOffer(const std::string& kind) {
  return std::ranges::any_of(offerWords,
                             [&](std::string_view word) { return kind.find(word) != std::string::npos; });
}

// In its first period, a long activity is news only if it is for new players.
bool isNews(const TrialClub& club, const Value& kind) {
  const Value period = savedState(club)["periods"][kind];
  const double duration = period["ends"].num() - period["begins"].num();
  return !period["isFirst"].isTruthy() || duration <= maxShortDays * secondsPerDay ||
         tables()["ActivitySort"][kind]["noobTag"] == 1;
}

int markOf(const TrialClub& club, const Value& activity) {
  using namespace ActivityState;
  if (hasEarned(activity)) return HasReward;
  const bool isCalendar = activity["type"] == "Sign";  // the client doesn't report opening the calendar
  if (isCalendar || !isNews(club, activity["type"])) return Quiet;
  return savedRecord(club, "seen", activity["type"]).has(activity["id"].text()) ? Quiet : Unseen;
}

Value marks(const TrialClub& club) {
  const Value marksByKind = Value::record();
  for (const Value& activity : activitiesOf(club).items()) {
    const Value kind = activity["type"];
    marksByKind.ensureRecordAt(kind).set(activity["id"].text(), markOf(club, activity));
  }
  return marksByKind;
}

// ---- Collecting rewards ----

Value rewardsOf(const TrialClub& club, const Value& kind) {
  const Value rewards = Value::list();
  const auto add = [&rewards](const Value& rows) {
    for (const Value& row : rows.items()) rewards.push(row);
  };
  for (const Value& activity : activitiesOf(club).items())
    if (activity["type"] == kind) add(activity["list"]);
  for (const auto& [otherKind, rows] : registeredEntries<RewardsOnOtherScreens>())
    if (kind == otherKind) add(rows(club));
  return rewards;
}

Value claim(const TrialClub& club, const Value& kind, const Value& subID) {
  for (const Value& row : rewardsOf(club, kind).items()) {
    if (row["subID"].text() != subID.text()) continue;
    if (row["status"] != RewardStatus::Earned) throw Refused{"There is nothing to collect here."};
    savedRecord(club, "had", kind).set(subID.text(), true);
    if (kind == "TimeLimitLetter") recordAchievement(club, "eventLetter");
    return {{"contents", club.give(row["contents"])}};
  }
  throw Refused{activityIsOverText};
}

// ---- Periods ----

void clearActivity(const TrialClub& club, const char* kind) {
  for (const char* recordName : periodRecords) savedState(club)[recordName].take(kind);
  if (club.state.has(kind)) club.state[kind].clear();
}

void startActivity(const TrialClub& club, const ServerActivity& activity, double midnight) {
  savedState(club)["periods"].set(
      activity.kind, {{"begins", midnight}, {"ends", midnight + activity.durationDays * secondsPerDay}});
}

void mailRewardsIfEnded(const TrialClub& club, const std::string& kind, const Value& period,
                        double midnight) {
  if (midnight < endOf(period) || period["isPaid"].isTruthy()) return;
  period.set("isPaid", true);
  for (const ServerActivity& activity : registeredEntries<ServerActivity>())
    if (activity.kind == kind) {
      mailUncollectedRewards(club, activity.name, activity.record(club)["list"]);
      if (activity.grantOtherRewards) activity.grantOtherRewards(club);
    }
}

void leaveOutMissedDays(const TrialClub& club) {
  const Value activities = savedState(club), lastDay = activities["day"];
  const double day = dayNumber(club), missedDays = lastDay.isAbsent() ? 0 : day - lastDay.num() - 1;
  if (lastDay == day) return;
  activities.set("day", day);
  for (const ServerActivity& activity : registeredEntries<ServerActivity>()) {
    const Value period = activities["periods"][activity.kind];
    if (missedDays <= 0 || !activity.isExtendedByMissedDays || period["isPaid"].isTruthy() ||
        endOf(period) <= startOfLocalDay(lastDay.num()))
      continue;
    for (const char* moment : {"begins", "ends"}) period.add(moment, missedDays * secondsPerDay);
  }
}

void updatePeriods(const TrialClub& club) {
  const double midnight = startOfLocalDay(dayNumber(club));
  bool hasRestarted = false;
  for (const ServerActivity& activity : registeredEntries<ServerActivity>()) {
    const Value period = savedState(club)["periods"][activity.kind];
    if (period.isRecord()) mailRewardsIfEnded(club, activity.kind, period, midnight);
    if (!period.isRecord()) {
      startActivity(club, activity, activity.durationDays > maxShortDays ? midnight - initialAge : midnight);
      savedState(club)["periods"][activity.kind].set("isFirst", true);
    } else if (dayNumber(club) >= localDayNumber(endOf(period)) + activity.pauseDays) {
      clearActivity(club, activity.kind);
      startActivity(club, activity, midnight);
      hasRestarted = true;
    }
  }
  if (hasRestarted) activitiesOf(club);  // saves the totals from which `growthThisPeriod` counts
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] {
    leaveOutMissedDays(club);  // first, because it postpones the end of some activities
    updatePeriods(club);
    countDays(club);
  });
  server.counter("activity", [=] { return marks(club); });
  server.on("activity/activityList", [=](const Value&) -> Value {
    savedState(club).set("toldAt", club.now());
    const Value list = activitiesOf(club);
    for (const Value& activity : list.items())
      if (!hasEarned(activity))
        activity.add("sort", isOffer(activity["type"].text()) ? sortOffsetOfOffers : sortOffsetWithoutReward);
    return {{"list", list}};
  });
  server.on("activity/read", [=](const Value& body) -> Value {
    for (const Value& activity : activitiesOf(club).items())
      if (activity["type"] == body["type"] && activity["id"] == body["id"])
        savedRecord(club, "seen", body["type"]).set(body["id"].text(), true);
    return Value::record();
  });
  server.on("activity/receiveLateGift",
            [=](const Value& body) { return claim(club, "BelatedGift", body["subID"]); });
  for (const char* path : {"activity/cumulativeConsume", "activity/cumulativeLogin", "activity/firstPay",
                           "activity/receive", "activity/activityTimeLimitChallengeReceiveReward"})
    server.on(path, [=](const Value& body) { return claim(club, body["type"], body["id"]); });
});

}  // namespace

double loginDayCount(const TrialClub& club) { return savedState(club)["days"].num(); }

ActivityPeriod latestActivityPeriod(const TrialClub& club, const std::string& kind) {
  const Value period = savedState(club)["periods"][kind];
  return {period["begins"].num(), period.isRecord() ? endOf(period) : 0};
}

// An event that has sent its rewards stays closed, even if a time zone further west brings back its last day.
bool isActive(const TrialClub& club, const std::string& kind) {
  const bool isPaid = savedState(club)["periods"][kind]["isPaid"].isTruthy();
  return !isPaid && club.now() < latestActivityPeriod(club, kind).endsAt;
}

void requireActive(const TrialClub& club, const std::string& kind) {
  if (!isActive(club, kind)) throw Refused{activityIsOverText};
}

Value findActivity(const TrialClub& club, const std::string& kind) {
  for (const Value& activity : activitiesOf(club).items())
    if (activity["type"] == kind) return activity;
  return {};
}

double activitiesLastListedAt(const TrialClub& club) { return savedState(club)["toldAt"].num(); }

bool hasOpenedActivity(const TrialClub& club, const std::string& kind) {
  return savedRecord(club, "seen", kind).size() > 0;
}

double growthThisPeriod(const TrialClub& club, const std::string& kind, double total, const char* totalName) {
  if (savedState(club)["periods"][kind]["isFirst"].isTruthy()) return total;
  const Value totalsBefore = savedRecord(club, "before", kind);
  if (!totalsBefore.has(totalName)) totalsBefore.set(totalName, total);
  return total - totalsBefore[totalName].num();
}

Value addRewardStatus(const TrialClub& club, const std::string& kind, const Value& rows, int id) {
  const Value received = savedRecord(club, "had", kind);
  double subID = rewardIdsPerActivity * (id - 1);
  for (const Value& row : rows.items()) {
    ++subID;
    if (!row.has("subID")) row.set("subID", subID);
    if (!row.has("status"))
      row.set("status", RewardStatus::statusFor(row["value"].num() >= row["condition"].num()));
    if (received.has(row["subID"].text())) row.set("status", RewardStatus::Received);
  }
  return rows;
}

void mailUncollectedRewards(const TrialClub& club, const std::string& event, const Value& rewards) {
  const Value total = Value::record();
  for (const Value& reward : rewards.items())
    if (reward["status"] == RewardStatus::Earned) addReward(total, reward["contents"]);
  if (total.size() > 0) sendMail(club, event, "You hadn't collected this when the event ended.", total);
}

}  // namespace club
