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

struct Place {
  int task;  // or a kind of them
  Target where;
  const char* feature = "";  // by its key, if it has to be open
};

inline const Place* placeOf(std::span<const Place> places, int task) {
  const auto found = std::ranges::find(places, task, &Place::task);
  return found == places.end() ? nullptr : &*found;
}

inline void lead(const Place& place) {
  if (!*place.feature || unlockedOrTold(place.feature)) go(place.where);
}

}  // namespace club::tasks
