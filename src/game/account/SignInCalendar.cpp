#include "game/account/SignInCalendar.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/refill.h"

namespace club {
namespace {

constexpr Color normalColor{0.35, 0.35, 0.4}, highlightColor{1, 0.8, 0.2};
constexpr RewardOptions rewardOptions = {.showsCurrencies = true, .showsCards = true};

struct DayItemView : View {
  Ui<Node> content{this, "content"}, done{this, "done"};
  Ui<Text> day{this, "day"};

  void initView(const Value& record, const SignModel& model) {
    const int index = record["day"].toint(), signInCount = model.getSignInCount();
    day->set(index);
    day->color = !model.hasSignedInToday() && index == signInCount + 1 ? highlightColor : normalColor;
    day->show(index > signInCount);
    done->show(index <= signInCount);
    showRewards(*content, record["contents"], rewardOptions);
  }
};

// For example "Money x20K a day, Diamonds x50 on days 5, 10, 15"
std::string summaryOf(const std::vector<Value>& days) {
  struct SameReward {
    std::string reward;
    std::vector<std::string> days;
  };
  std::vector<SameReward> groups;
  for (const Value& day : days) {
    const std::string reward = rewardText(day["contents"]);
    auto group = std::ranges::find(groups, reward, &SameReward::reward);
    if (group == groups.end()) group = groups.insert(group, {reward, {}});
    group->days.push_back(day["day"].text());
  }
  std::ranges::stable_sort(groups, std::greater(), [](const SameReward& group) { return group.days.size(); });
  std::vector<std::string> phrases;
  for (const auto& [reward, dayNumbers] : groups) {
    const bool isUsual = phrases.empty() && dayNumbers.size() > 1;
    phrases.push_back(isUsual ? trans("sign_everyDay", reward)
                              : trans("sign_onDays", reward, join(dayNumbers, ", "), dayNumbers.size()));
  }
  return join(phrases, ", ");
}

}  // namespace

SignInCalendar::SignInCalendar() {
  btnSign->acceptTouches(false);
  btnSign->onClick([this] { signIn({record_}); });
  listeners_.on(SignDay_Change, [this](const Value& signedIn) {
    if (signedIn.isSameObject(record_)) initView({record_});
  });
}

void SignInCalendar::initView(const SignModel& model) {
  record_ = model.data;
  updateDays(model);
  updateSignInStatus(model);
}

void SignInCalendar::updateDays(const SignModel& model) {
  const std::vector<Value> all = model.getRewardsByDay();
  auto next = all.begin();
  // `until` is the last day of each column.
  for (const auto& [column, until] : {std::pair(&*days, 15), {&*laterDays, 27}, {&*lastDays, 366}}) {
    const auto end = all.begin() + std::min<std::ptrdiff_t>(until, std::ssize(all));
    refill<DayItemView>(*column, std::vector<Value>(next, end),
                        [&](DayItemView& item, const Value& day) { item.initView(day, model); });
    next = end;
  }
  summary->set(summaryOf(all));
}

void SignInCalendar::updateSignInStatus(const SignModel& model) {
  const bool hasSignedIn = model.hasSignedInToday();
  const Value reward = record_["sign"][std::to_string(model.getSignInCount() + 1)]["contents"];
  signInfo->set(trans(hasSignedIn ? "tomorrow_reward" : "today_reward"));
  showRewards(*nextReward, reward, {.box = {.showsName = true, .opensDetails = false}});
  cardBg->show(reward["card"].size() > 0);
  totalSign->set(model.getSignInCount());
  signText->set(trans(hasSignedIn ? "be_sign" : "sign"));
  ButtonColorConfig::setGradientColor(*signText, !hasSignedIn);
  btnSign->acceptTouches(!hasSignedIn);
}

LABELS({"CalendarPage", ""}, {"calendar", ""}, {"totalSign", "days signed in"},
       {"calendar/days", hiddenLabel}, {"calendar/laterDays", hiddenLabel},
       {"calendar/lastDays", hiddenLabel}, {"calendar/signInfo", hiddenLabel},
       {"calendar/nextReward", "next reward"});

ICON_LABELS({"calendar/done", "collected"}, {"cardBg", ""});

ROLES({"calendar/btnSign", mainActionRole});

}  // namespace club
