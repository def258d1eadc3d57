// Seven days of tasks for a new manager. Each day has two pages of them; how many are done in all earns
// rewards, too. Days of the future show what they will bring.
#pragma once

#include <vector>

#include "core/AccountConstants.h"
#include "libs/Value.h"

namespace club::carnival {

inline constexpr int days = 7, pagesADay = 2;

struct Assignment {
  enum State { Later = -3, Tomorrow = -2, Open = -1, Finished = 0, Received = 1 };

  Value record;  // the server's
  State state = Open;

  Value row() const;                                      // of `BeginnerCarnival`
  int category() const { return row()["type"].toint(); }  // 1 to 14, one a page
  int day() const { return (category() + 1) / pagesADay; }
  int page() const { return (category() + 1) % pagesADay; }  // 0 or 1
  int id() const { return record["value"]["ID"].toint(); }
  std::string progress() const;
};

struct Milestone {
  Value record;
  int number;  // in the server's order, from 1
  int state;   // a `RewardStatus`
};

struct Carnival {
  Value data;

  int today() const;
  int lastOpenDay() const;  // whose tasks can be looked at
  std::vector<Assignment> tasks() const;
  std::vector<Assignment> tasks(int day, int page) const;  // first what can be claimed
  int done() const;                                        // until today
  int waiting(int day, int page = -1) const;               // to be claimed; -1 counts both pages
  std::vector<Milestone> milestones() const;
};

}  // namespace club::carnival
