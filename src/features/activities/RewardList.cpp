#include "features/activities/RewardList.h"

#include <algorithm>

#include "features/activities/Page.h"
#include "game/Screens.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "tessel/Request.h"

namespace club::activities {
namespace {

// Collects rewards for logins and top-ups, too
constexpr Endpoint activityCumulativeConsume{"activity/cumulativeConsume", "type", "id"};

// ---- The text beside each kind's rewards, and the request that collects them ----

std::string progress(const Value& row) { return row["value"].text() + '/' + row["condition"].text(); }
std::string description(const Value& row) { return row["conditionDesc"].text(); }
std::string descriptionWithProgress(const Value& row) { return description(row) + ' ' + progress(row); }
std::string skillProgress(const Value& row) {
  const bool isMet = row["condition"].num() <= row["value"].num();
  const std::string color = isMet ? "#9CDC14" : "red";
  return trans("skill_levelup_target_number", "<color=" + color + '>' + row["value"].text() + "</color>",
               row["condition"]);
}

std::string descriptionWithValue(const Value& row) { return trans(description(row), row["value"]); }
std::string serverCondition(const Value& row) {
  return trans("activity_nationalWelfare_rewardConditionValue", row["condition"]);
}

struct RewardKind {
  std::string_view kind;
  Endpoint<2> claim;
  std::string (*conditionText)(const Value& row);
};
constexpr RewardKind kinds[] = {
    {"CumulativeConsumeSelf", activityCumulativeConsume, progress},
    {"CumulativeConsume", activityCumulativeConsume, progress},
    {"CumulativePay", activityCumulativeConsume, progress},
    {"CumulativeLogin", activityCumulativeConsume, description},
    {"SerialConsume", activityCumulativeConsume, descriptionWithProgress},
    {"SerialPay", activityCumulativeConsume, description},
    {"MultiSerialPay", activityCumulativeConsume, description},
    {"ServerPay", activityCumulativeConsume, serverCondition},
    {"GrowthPlan", activityFirstPay, descriptionWithValue},
    {"GrowthPlanLevel", activityFirstPay, descriptionWithValue},
    {"SkillReward", req::activityReceive, skillProgress},
};

// ---- A page with only a list of rewards ----

struct RewardListView : PageView {
  Ui<RewardList> rewards{this, "rewards"};
  Ui<VmButton> goPayBtn{this, "goPayBtn"};

  RewardListView() {
    goPayBtn->onClick([] { go(Recharge); });
  }
};

struct RewardListCtrl : PageOf<RewardListView> {
  void refresh() override {
    const Activity current = activity();
    if (current.kind() == "CumulativeConsumeSelf")
      showDescriptionAndTimeLeft();
    else
      showDescriptionAndPeriod();
    view->goPayBtn->show(current.kind() == "CumulativePay");
    view->rewards->initView(current);
  }
};
SCREEN(pages::RewardList, RewardListCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/CumulativeConsumeBoard.prefab");

}  // namespace

void RewardList::initView(const Activity& activity, std::vector<Value> rows) {
  const auto* kind = std::ranges::find(kinds, activity.kind(), &RewardKind::kind);
  if (kind == std::end(kinds)) return replace(std::vector<Value>());
  fill = [activity, kind](RewardRow& row, const Value& reward) {
    row.text->set(kind->conditionText(reward));
    row.rewards->initView(reward["contents"]);
    row.claim->initView(reward["status"], [activity, kind, subID = reward["subID"]] {
      claim(activity, subID, kind->claim(activity.kind(), subID));
    });
  };
  replace(std::move(rows));
}

LABELS({"CumulativeConsumeBoard", ""}, {"CumulativeConsumeBoard/text", "diamonds"}, {"goPayBtn", "top up"});

}  // namespace club::activities
