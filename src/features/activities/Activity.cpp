#include "features/activities/Activity.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/account/Records.h"
#include "game/items/ClaimButton.h"
#include "game/pay/Purchase.h"
#include "game/requests/Shared.h"
#include "host/Session.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey Activities{"keyActivity"};
}  // namespace club::stored

namespace club::activities {
namespace {

// Records keep here when they arrived, on this device's clock.
constexpr const char* arrivalField = "came";

// For these requests, a reply without `contents` means that the player got no reward.
constexpr std::string_view rewardsInReply[] = {activityFirstPay.path,
                                               req::activityTimeLimitChallengeReceiveReward.path};

struct Reloading {
  TaskHandle task;
};

Value knownRecord(const Activity& activity) {
  for (const Activity& known : all())
    if (known.kind() == activity.kind() && known.id() == activity.id()) return known.record;
  return {};
}

// Keeps the order of the tabs, so that the player doesn't choose the wrong one.
void keepPlace(const Value& record) {
  if (const Value known = knownRecord({record}); known.isRecord()) record.set("sort", known["sort"]);
}

// Updates a known activity's record in place, because `Activity` objects refer to it.
Value updateKnown(const Value& record) {
  record.set(arrivalField, endTimeAfter(0));
  const Value known = knownRecord({record});
  if (known.isAbsent()) return record;
  replaceContent(known, record);
  return known;
}

Task<> requestAll() {
  const Reply reply = co_await activityList().asQuery();
  if (!reply.success) co_return;
  for (const Value& record : reply.val["list"].items()) keepPlace(record);
  replaceActivities(reply.val["list"]);
}

Task<> requestAllSoon() {
  co_await waitForEndOfFrame();
  launch(requestAll());
}

Task<> receive(Activity activity, Value subID, Request request) {
  const bool isRewardInReply = std::ranges::count(rewardsInReply, request.path) > 0;
  const Reply reply = co_await buy(std::move(request));
  if (!reply.success) co_return;
  reload();  // a new footballer may meet the condition of another reward
  if (isRewardInReply && !reply.val.has("contents")) co_return;
  const Value newStatus = reply.val["activity"]["status"];
  if (const Value row = activity.row(subID); row.isRecord())
    row.set("status", newStatus.isAbsent() ? Value(RewardStatus::Received) : newStatus);
  sendSafely(Changed);
}

}  // namespace

std::vector<Value> Activity::rows() const { return valuesInKeyOrder(record["list"]); }

Value Activity::firstRow() const {
  const std::vector<Value> all = rows();
  return all.empty() ? Value() : all[0];
}

Value Activity::row(const Value& subID) const {
  for (const Value& row : rows())
    if (row["subID"] == subID) return row;
  return {};
}

std::string Activity::period(std::string (*formatTime)(const Value&)) const {
  return trans("cumulative_pay_time", formatTime(record["beginTime"]), formatTime(record["endTime"]));
}

Value Activity::endTimeFrom(const char* secondsLeftField) const {
  return momentAfterReply(record[secondsLeftField].num());
}
Value Activity::momentAfterReply(double seconds) const { return record[arrivalField].num() + seconds; }

double Activity::now() const {
  const Value serverTime = record["serverTime"];
  return serverTime.isAbsent() ? hostTime().unixTime
                               : serverTime.num() + hostTime().realTime - record[arrivalField].num();
}

void replaceActivities(const Value& list) {
  const Value records = Value::list();
  for (const Value& record : list.items()) records.push(updateKnown(record));
  stored::Activities.set(records);
  sendSafely(Changed);
}

void updateActivity(const Value& record) {
  keepPlace(record);
  updateKnown(record);
  sendSafely(Changed);
}

std::vector<Activity> all() {
  std::vector<Activity> sorted;
  for (const Value& record : stored::Activities.get().items()) sorted.push_back({record});
  std::ranges::stable_sort(sorted, {}, [](const Activity& activity) {
    return activity.record.has("sort") ? activity.record["sort"].num() : -1;
  });
  return sorted;
}

void reload() {
  TaskHandle& task = service<Reloading>().task;
  if (!task.isRunning()) task = launch(requestAllSoon());
}

void claim(const Activity& activity, const Value& subID, Request request) {
  launch(receive(activity, subID, std::move(request)));
}

}  // namespace club::activities
