#include "game/account/SignModel.h"

#include <algorithm>

#include "game/items/ShowReward.h"
#include "game/reports/CustomEvent.h"
#include "libs/Order.h"
#include "tessel/Request.h"

namespace club {
namespace {

constexpr Endpoint activitySign{"activity/sign"};

void reportReward(const Reply& signedIn) { reportGains(signedIn.val["contents"], "3", "6"); }
REPORTS({activitySign.path, reportReward});

Task<> sign(Value calendar) {
  const Reply reply = co_await activitySign();
  if (!reply.success) co_return;
  calendar.set("isSigned", true);
  calendar.set("lastDay", reply.val["lastDay"].num());
  sendSafely(SignDay_Change, calendar);
  showReward(reply.val["contents"]);
}

}  // namespace

std::vector<Value> SignModel::getRewardsByDay() const {
  std::vector<Value> days;
  for (const auto& [day, record] : data["sign"].entries()) {
    days.push_back(record.clone());
    days.back().set("day", day.num());
  }
  std::ranges::sort(days, {}, numericField("day"));
  return days;
}

void signIn(const SignModel& calendar) { launch(sign(calendar.data)); }

}  // namespace club
