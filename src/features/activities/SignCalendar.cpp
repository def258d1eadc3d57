#include "features/activities/SignCalendar.h"

#include "game/goods/RewardRow.h"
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
  btnSign->onPointEventHandle(false);  // until there is something to sign
  btnSign->onClick([this] { signIn({record_}); });
  always_.on(SignDay_Change, [this](const Value& signedIn) {
    if (signedIn.sameAs(record_)) initView({record_});
  });
}

void SignCalendar::initView(const SignModel& model) {
  record_ = model.data;
  refill<DayItemView>(*days, model.getSignSortData(),
                      [&](DayItemView& item, const Value& day) { item.initView(day, model); });
  const Value next = record_["sign"][std::to_string(model.getSignLastDay() + 1)];
  showRewards(*nextReward, next["contents"], ofADay);
  btnSign->onPointEventHandle(!model.getSign());
}

}  // namespace club::activities
