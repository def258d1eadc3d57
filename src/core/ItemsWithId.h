// Builds item lists for rewards, offers and costs, in the format of the game's tables.
//
//   club.give({{"d", 50}, {"item", itemsWithId(1001, 5)}, {"card", itemsWithId("Ardoisier4")}});
#pragma once

#include "libs/Value.h"

namespace club {

inline Value itemsWithId(const Value& id, const Value& count = 1) {
  return Value::list({{{"id", id}, {"num", count}}});
}

}  // namespace club
