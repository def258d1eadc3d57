// Links tasks to the screens where players do them:
//
//   const TaskLink links[] = {{2310, TransferMarket, "transfer"}, ...};
//   if (const TaskLink* link = findTaskLink(links, task.id())) goToTask(*link);
#pragma once

#include <algorithm>
#include <span>

#include "game/account/Unlock.h"
#include "tessel/Screen.h"

namespace club::tasks {

struct TaskLink {
  int task;  // id of a task or of a task category
  ScreenCall target;
  const char* feature = "";
};

inline const TaskLink* findTaskLink(std::span<const TaskLink> links, int task) {
  const auto found = std::ranges::find(links, task, &TaskLink::task);
  return found == links.end() ? nullptr : &*found;
}

inline void goToTask(const TaskLink& link) {
  if (requireUnlocked(link.feature)) go(link.target);
}

}  // namespace club::tasks
