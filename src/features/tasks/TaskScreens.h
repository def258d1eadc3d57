// Links tasks to the screens where players do them:
//
//   const TaskScreen screens[] = {{2310, TransferMarket, "transfer"}, ...};
//   if (const TaskScreen* screen = findTaskScreen(screens, task.id())) goToTask(*screen);
#pragma once

#include <algorithm>
#include <iterator>
#include <span>

#include "game/account/Unlock.h"
#include "tessel/Screen.h"

namespace club::tasks {

struct TaskScreen {
  int task;  // id of a task or of a task category
  ScreenCall target;
  const char* feature = "";
};

inline const TaskScreen* findTaskScreen(std::span<const TaskScreen> screens, int task) {
  const auto found = std::ranges::find(screens, task, &TaskScreen::task);
  return found == screens.end() ? nullptr : &*found;
}

inline void goToTask(const TaskScreen& screen) {
  if (!*screen.feature || requireUnlocked(screen.feature)) go(screen.target);
}

}  // namespace club::tasks
