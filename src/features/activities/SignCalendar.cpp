#include "features/activities/SignCalendar.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/refill.h"

namespace club::activities {
namespace {

constexpr Color normal{0.35, 0.35, 0.4}, highlighted{1, 0.8, 0.2};
constexpr RewardRow ofADay = {.amounts = true, .cards = true};

struct DayItemView : View {
  Ui<Node> content{this, "content"}, done{this, "done"};
  Ui<Text> day{this, "day"};

  void initView(const Value& record, const SignModel& model) {
    const int index = record["day"].toint(), last = model.getSignLastDay();
    day->set(index);
    day->color = !model.getSign() && index == last + 1 ? highlighted : normal;
    day->show(index > last);
    done->show(index <= last);
    showRewards(*content, record["contents"], ofADay);
  }
};

}  // namespace

SignCalendar::SignCalendar() {
  btnSign->onPointEventHandle(false);  // disabled until a record arrives
  btnSign->onClick([this] { signIn({record_}); });
  scope_.on(SignDay_Change, [this](const Value& signedIn) {
    if (signedIn.isSameObject(record_)) initView({record_});
  });
}

void SignCalendar::initView(const SignModel& model) {
  record_ = model.data;
  updateDays(model);
  updateNextReward(model);
}

void SignCalendar::updateDays(const SignModel& model) {
  const std::vector<Value> all = model.getSignSortData();
  auto next = all.begin();
  for (const auto& [column, until] : {std::pair(&*days, 15), {&*laterDays, 27}, {&*lastDays, 366}}) {
    const auto end = all.begin() + std::min<std::ptrdiff_t>(until, std::ssize(all));
    refill<DayItemView>(*column, std::vector<Value>(next, end),
                        [&](DayItemView& item, const Value& day) { item.initView(day, model); });
    next = end;
  }
}

void SignCalendar::updateNextReward(const SignModel& model) {
  const bool isSigned = model.getSign();
  const Value reward = record_["sign"][std::to_string(model.getSignLastDay() + 1)]["contents"];
  signInfo->set(trans(isSigned ? "tomorrow_reward" : "today_reward"));
  showRewards(*nextReward, reward, {.box = {.name = true, .detail = false}});
  cardBg->show(reward["card"].size() > 0);
  totalSign->set(model.getSignLastDay());
  signText->set(trans(isSigned ? "be_sign" : "sign"));
  ButtonColorConfig::setGradientColor(*signText, !isSigned);
  btnSign->onPointEventHandle(!isSigned);
}

LABELS({"CalendarPage", ""}, {"calendar", ""}, {"totalSign", "days signed"});

ICON_LABELS({"calendar/done", "collected"}, {"cardBg", ""});

}  // namespace club::activities
