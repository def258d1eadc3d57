// The daily sign-in: a calendar of days, each with a reward. The player signs once a day and gets the next
// one in turn, whatever the date.
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "libs/Value.h"
#include "tessel/Screen.h"

namespace club::activities {

// With the record of the calendar: today has been signed, and its reward is there.
inline constexpr Event<Value> SignDay_Change{"SignDay_Change"};

// About a player among the rewards
inline constexpr Dialog<void(Value cid, int days)> SignTip{"ui/controllers/activity/content/SignTipCtrl"};

struct SignModel {
  const Value data;  // {hasSignedUp, lastDay, sign}: the server's own, so all who have it see the change

  bool getSign() const { return data["isSigned"].isTrue(); }      // today
  int getSignLastDay() const { return data["lastDay"].toint(); }  // how many days so far
  std::vector<Value> getSignSortData() const;                     // {day, contents}, the first day first
};

// Signs today and shows the reward, whatever becomes of the screen.
void signIn(const SignModel& calendar);

}  // namespace club::activities
