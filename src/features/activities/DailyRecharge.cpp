// Rewards for buying diamonds every day
#include <algorithm>
#include <cmath>

#include "features/activities/Page.h"
#include "features/activities/RewardList.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::activities {
namespace {

double paymentOn(const Activity& activity, size_t dayNumber) {
  return nthElement(activity.record["param"], dayNumber).num();
}

// If the clocks have changed since the event began, its days can begin at eleven in the evening.
std::vector<DateTime> daysOf(const Activity& activity, double until) {
  return datesBetween(activity.record["beginTime"].num() + secondsPerHour, until + secondsPerHour);
}

// Each day of an event lasts 24 hours, even when the clocks change. The last day can be an hour longer.
size_t dayNumberAt(const Activity& activity, double moment) {
  constexpr double maxDays = 366;
  const Value beginsAt = activity.record["beginTime"], endsAt = activity.record["endTime"];
  const double dayCount = endsAt.isAbsent()
                              ? maxDays
                              : std::ceil((endsAt.num() - beginsAt.num() - secondsPerHour) / secondsPerDay),
               dayNumber = std::floor((moment - beginsAt.num()) / secondsPerDay) + 1;
  return static_cast<size_t>(std::clamp(dayNumber, 0.0, std::clamp(dayCount, 0.0, maxDays)));
}

template <class List>
struct Strip : View {
  Ui<List> cells;
  Ui<VmButton> prevBtn{this, "prevBtn"}, nextBtn{this, "nextBtn"};

  explicit Strip(int visibleCount)
      : cells(this, "cells",
              ListLayout{.view = {100.0 * visibleCount, 80}, .cell = {100, 80}, .isHorizontal = true}) {
    prevBtn->onClick([this] { cells->scrollToPreviousGroup(); });
    nextBtn->onClick([this] { cells->scrollToNextGroup(); });
    cells->onItemIndexChanged = [this](size_t) { showArrows(); };
  }
  void showArrows() {
    prevBtn->show(cells->getStartVisibleItemIndex() > 0);
    nextBtn->show(!cells->isLastItemVisible());
  }
};

// ---- The same amount every day ----

struct PaidDay {
  std::string text;
  bool isToday, isPaid;
};

struct DayCell : View {
  Ui<Text> dateTxt{this, "dateTxt"};
  Ui<Node> today{this, "today"}, finish{this, "finish"};

  void initView(const PaidDay& day) {
    dateTxt->set(day.text);
    today->show(day.isToday);
    finish->show(day.isPaid);
  }
};

std::vector<PaidDay> paidDays(const Activity& activity) {
  const size_t today = dayNumberAt(activity, activity.now());
  const Value price = activity.firstRow()["condition1"];
  std::vector<PaidDay> days;
  for (const DateTime& date : daysOf(activity, activity.record["endTime"].num()))
    days.push_back({.text = trans("month_and_day", date.month, date.day, price.num()),
                    .isToday = days.size() + 1 == today,
                    .isPaid = paymentOn(activity, days.size() + 1) >= price.num()});
  return days;
}

struct SerialPayView : PageView {
  Ui<Strip<ListView<DayCell, PaidDay>>> days{this, "days", 9};
  Ui<RewardList> rewards{this, "rewards"};
  Ui<VmButton> goPayBtn{this, "goPayBtn"};

  SerialPayView() {
    goPayBtn->onClick([] { go(Recharge); });
  }
};

struct SerialPayCtrl : PageOf<SerialPayView> {
  void refresh() override {
    showDescriptionAndPeriod();
    view->days->cells->replace(paidDays(activity()));
    view->days->showArrows();
    view->rewards->initView(activity());
  }
};
SCREEN(pages::SerialPay, SerialPayCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/SerialPayBoard.prefab");

// ---- Several amounts ----

struct DailyAmount {
  double price = 0;
  bool isPaid = false, hasReward = false;
};

struct AmountCell : View {
  Ui<Text> priceTxt{this, "priceTxt"};
  Ui<VmButton> btnClick{this, "btnTouch"};
  Ui<Node> selected{this, "selected"}, finish{this, "finish"}, redPoint{this, "redPoint"};

  void initView(const DailyAmount& amount) {
    priceTxt->set(trans("serial_pay_tip", amount.price));
    finish->show(amount.isPaid);
    redPoint->show(amount.hasReward);
  }
  void mark(bool isChosen) { selected->show(isChosen); }
};

// Uses the time of the server's reply, because the record contains only the payments until then.
size_t todayOf(const Activity& activity) { return dayNumberAt(activity, activity.record["currTime"].num()); }

double paymentToday(const Activity& activity) {
  const size_t today = todayOf(activity);
  return today > 0 ? paymentOn(activity, today) : 0;
}

std::vector<DailyAmount> amountsOf(const Activity& activity) {
  std::vector<DailyAmount> amounts;
  for (const Value& row : activity.rows()) {
    const double price = row["condition1"].num();
    auto found = std::ranges::find(amounts, price, &DailyAmount::price);
    if (found == amounts.end())
      found = amounts.insert(found, {.price = price, .isPaid = paymentToday(activity) >= price});
    if (row["status"] == RewardStatus::Earned) found->hasReward = true;
  }
  return amounts;
}

std::string historyOf(const Activity& activity) {
  std::string history;
  size_t dayNumber = 0;
  for (const DateTime& date : daysOf(activity, activity.record["currTime"].num())) {
    ++dayNumber;
    history += trans("multi_serial_pay_history", date.year, format("%02d", date.month),
                     format("%02d", date.day), dayNumber, paymentOn(activity, dayNumber));
  }
  return history;
}

struct HistoryView : DialogView {
  Ui<Text> contentTxt{this, "contentTxt"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
};
REGISTER_VIEW(HistoryView, "",
              "Assets/MorvaneRes/Game/UI/Scene/Activties/MultiSerialPay/HistoryDataBoard.prefab");

struct MultiSerialPayView : PageView {
  Ui<Text> cumulativePayTxt{this, "cumulativePayTxt"};
  Ui<Strip<PickList<AmountCell, DailyAmount>>> amounts{this, "amounts", 6};
  Ui<RewardList> rewards{this, "rewards"};
  Ui<VmButton> goPayBtn{this, "goPayBtn"}, historyBtn{this, "historyBtn"};
};

struct MultiSerialPayCtrl : PageOf<MultiSerialPayView> {
  void init() override {
    view->goPayBtn->onClick([] { go(Recharge); });
    view->historyBtn->onClick(
        [this] { dialogs().showDialog<HistoryView>()->contentTxt->set(historyOf(activity())); });
    view->amounts->cells->onSelectionChange = [this](const DailyAmount& amount) {
      showRewards(amount.price);
    };
  }
  void refresh() override {
    showDescriptionAndPeriod();
    view->cumulativePayTxt->set(trans("today_cumulative_pay_tip", paymentToday(activity())));
    view->amounts->cells->refresh(amountsOf(activity()), Pick::Same);
    view->amounts->showArrows();
  }

  void showRewards(double price) {
    std::vector<Value> rows = activity().rows();
    std::erase_if(rows, [&](const Value& row) { return row["condition1"].num() != price; });
    view->rewards->initView(activity(), std::move(rows));
  }
};
SCREEN(pages::MultiSerialPay, MultiSerialPayCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/MultiSerialPay/MultiSerialPayBoard.prefab");

ICON_LABELS({"today", "(today)"}, {"finish", "(reached)"});

LABELS({"HistoryDataBoard", "top-up history"}, {"SerialPayBoard", ""}, {"MultiSerialPayBoard", ""},
       {"dateTxt", "# diamonds"}, {"days/prevBtn", hiddenLabel}, {"days/nextBtn", hiddenLabel},
       {"amounts/prevBtn", hiddenLabel}, {"amounts/nextBtn", hiddenLabel});

}  // namespace
}  // namespace club::activities
