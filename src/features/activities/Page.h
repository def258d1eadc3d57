// Base class for the pages of activities
//
//   struct LevelsView : PageView {...};
//
//   struct LevelsCtrl : PageOf<LevelsView> {
//     void refresh() override {
//       showDescriptionAndTimeLeft();  // or showDescriptionAndPeriod()
//       ...
//     }
//   };
#pragma once

#include "core/Lang.h"
#include "features/activities/Activity.h"
#include "features/activities/Kinds.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/Timer.h"

namespace club::activities {

struct PageView : View {
  Ui<Text> desc{this, "desc"}, time{this, "time"};
};

inline std::string timeLeftText(double seconds) {
  return trans("residual_time", formatTimeWithDays(seconds));
}

inline std::string timeLeftWithDays(double seconds) {
  const Duration timeLeft = toDuration(seconds);
  return trans("activity_nationalWelfare_remainTime", timeLeft.day, timeLeft.hour, timeLeft.minute);
}

template <std::derived_from<PageView> V>
class PageOf : public CtrlOf<V> {
 protected:
  Activity activity() const { return {pages::Notice.read(this->args)}; }  // all pages have the same argument

  void showDescriptionAndPeriod(std::string (*formatTime)(const Value&) = formatTimestampUnpadded) {
    this->view->desc->set(activity().record["desc"]);
    this->view->time->set(activity().period(formatTime));
  }
  void showDescriptionAndTimeLeft(const char* secondsLeftField = "remainTime",
                                  std::string (*formatTime)(double) = timeLeftText) {
    this->view->desc->set(activity().record["desc"]);
    countdown_ = this->whileShown.run(countDown(
        activity().endTimeFrom(secondsLeftField),
        [this, formatTime](double secondsLeft) { this->view->time->set(formatTime(secondsLeft)); }));
  }

 private:
  TaskHandle countdown_;
};

}  // namespace club::activities
