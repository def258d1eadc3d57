#include "features/activities/Activity.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/account/Records.h"
#include "game/items/ClaimButton.h"
#include "game/pay/Purchase.h"
#include "game/requests/Activity.h"
#include "host/Session.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey Activities{"keyActivity"};
}  // namespace club::stored

namespace club::activities {
namespace {

constexpr const char* arrivedAt = "came";

// Requests for a reward whose replies contain the reward under `contents`. If `contents` is missing, the
// player didn't get the reward.
constexpr std::string_view rewardsInReply[] = {req::activityFirstPay.path,
                                               req::activityTimeLimitChallengeReceiveReward.path};

struct Reloading {
  TaskHandle task;
};

Value knownRecord(const Activity& activity) {
  for (const Activity& known : all())
    if (known.kind() == activity.kind() && known.id() == activity.id()) return known.record;
  return {};
}

// Updates a known activity's record in place, because `Activity` objects refer to it.
Value renewed(const Value& record) {
  record.set(arrivedAt, club::endTimeAfter(0));
  const Value known = knownRecord({record});
  if (known.isAbsent()) return record;
  refill(known, record);
  return known;
}

Task<> ask() {
  const Reply newest = co_await req::activityList().asQuestion();
  if (!newest.success) co_return;
  // Keeps the old order of the tabs, because the player may be about to touch one
  for (const Value& record : newest.val["list"].items())
    if (const Value known = knownRecord({record}); known.isRecord()) record.set("sort", known["sort"]);
  take(newest.val["list"]);
}

Task<> askSoon() {
  co_await waitForEndOfFrame();
  launch(ask());
}

Task<> receive(Activity activity, Value subID, Request request) {
  const bool isRewardInReply = std::ranges::count(rewardsInReply, request.path) > 0;
  const Reply claimed = co_await buy(std::move(request));
  if (!claimed.success) co_return;
  if (!claimed.val.has("contents")) {
    reload();
    if (isRewardInReply) co_return;
  }
  const Value reply = claimed.val["activity"]["status"];  // absent if the reward can't be earned again
  if (const Value row = activity.row(subID); row.isRecord())
    row.set("status", reply.isAbsent() ? Value(RewardStatus::Received) : reply);
  announce(Changed);
}

}  // namespace

std::vector<Value> Activity::rows() const { return sortedByKey(record["list"]); }

Value Activity::onlyRow() const {
  const std::vector<Value> all = rows();
  return all.empty() ? Value() : all[0];
}

Value Activity::row(const Value& subID) const {
  for (const Value& row : rows())
    if (row["subID"] == subID) return row;
  return {};
}

std::string Activity::period(std::string (*written)(const Value&)) const {
  return trans("cumulative_pay_time", written(record["beginTime"]), written(record["endTime"]));
}

Value Activity::endTimeFrom(const char* secondsLeft) const {
  return momentAfterReply(record[secondsLeft].num());
}
Value Activity::momentAfterReply(double seconds) const { return record[arrivedAt].num() + seconds; }

double Activity::now() const {
  const Value reply = record["serverTime"];
  return reply.isAbsent() ? hostTime().epoch : reply.num() + hostTime().unscaled - record[arrivedAt].num();
}

void take(const Value& list) {
  const Value records = Value::list();
  for (const Value& record : list.items()) records.push(renewed(record));
  stored::Activities.set(records);
  announce(Changed);
}

void renew(const Value& record) {
  renewed(record);
  announce(Changed);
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
  TaskHandle& asking = service<Reloading>().task;
  if (!asking.running()) asking = launch(askSoon());
}

void claim(const Activity& activity, const Value& subID, Request request) {
  launch(receive(activity, subID, std::move(request)));
}

}  // namespace club::activities
