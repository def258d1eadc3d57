// The calendar of daily sign-ins and their rewards
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club {

// Sent after a sign-in, with `SignModel::data`
inline constexpr Event<Value> SignDay_Change{"SignDay_Change"};

struct SignModel {
  const Value data;  // {isSigned, lastDay, sign}

  bool hasSignedInToday() const { return data["isSigned"].isTruthy(); }
  int getSignInCount() const { return data["lastDay"].toint(); }  // in this calendar
  std::vector<Value> getRewardsByDay() const;                     // {day, contents}, sorted by day
};

void signIn(const SignModel& calendar);

}  // namespace club
