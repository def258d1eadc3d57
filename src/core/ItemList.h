// Builds item lists for rewards, offers and costs, in the format of the game's tables.
//
//   club.give({{"d", 50}, {"item", makeItemList(1001, 5)}, {"card", makeItemList("Ardoisier4")}});
#pragma once

#include "libs/Value.h"

namespace club {

inline Value makeItemList(const Value& id, const Value& count = 1) {
  return Value::list({{{"id", id}, {"num", count}}});
}

}  // namespace club
