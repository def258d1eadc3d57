// Seven days of tasks for a new manager
#pragma once

#include <vector>

#include "libs/Value.h"
#include "rules/AccountConstants.h"
#include "tessel/Request.h"

namespace club::carnival {

inline constexpr Endpoint beginnerCarnivalInfo{"activity/activityBeginnerCarnival"};
inline constexpr Endpoint beginnerCarnivalProgressInfo{"activity/activityBeginnerCarnivalTotal", "type",
                                                       "id"};

inline constexpr int days = 7, pagesPerDay = 2;

struct CarnivalTask {
  enum State { Later = -3, Tomorrow = -2, Open = -1, Finished = 0, Received = 1 };

  Value record;
  State state = Open;

  Value row() const;
  int category() const { return row()["type"].toint(); }  // 1 to 14, two for each day
  int day() const { return (category() + 1) / pagesPerDay; }
  int page() const { return (category() + 1) % pagesPerDay; }  // 0 or 1
  int id() const { return record["value"]["ID"].toint(); }
  std::string progress() const;
};

struct Milestone {
  Value record;
  int number;
  int state;  // a `RewardStatus`
};

struct Carnival {
  Value data;

  int today() const;
  int lastVisibleDay() const;
  std::vector<CarnivalTask> tasks() const;
  std::vector<CarnivalTask> tasks(int day, int page) const;
  int finishedTaskCount() const;
  // Returns the number of rewards to collect. Page -1 means both pages.
  int uncollectedRewardCount(int day, int page = -1) const;
  std::vector<Milestone> milestones() const;
};

}  // namespace club::carnival
