// Where a task is done. The task lists and the carnival lead there.
//
//   const Place places[] = {{2310, TransferMarket, "transfer"}, ...};
//   if (const Place* place = placeOf(places, task.id())) lead(*place);
#pragma once

#include <algorithm>
#include <iterator>
#include <span>

#include "game/account/Unlock.h"
#include "tessel/Screen.h"

namespace club::tasks {

struct TaskScreen {
  int task;  // or a kind of them
  Target target;
  const char* feature = "";  // by its key, if it has to be open
};

inline const TaskScreen* taskScreenOf(std::span<const TaskScreen> screens, int task) {
  const auto found = std::ranges::find(screens, task, &TaskScreen::task);
  return found == screens.end() ? nullptr : &*found;
}

inline void goToTask(const TaskScreen& place) {
  if (!*place.feature || checkUnlocked(place.feature)) go(place.target);
}

}  // namespace club::tasks
