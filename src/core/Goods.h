// Builds item lists for rewards, offers and costs, in the format of the game's tables.
//
//   club.give({{"d", 50}, {"item", goods(1001, 5)}, {"card", goods("Ardoisier4")}});
#pragma once

#include "libs/Value.h"

namespace club {

inline Value goods(const Value& id, const Value& count = 1) {
  return Value::list({{{"id", id}, {"num", count}}});
}

}  // namespace club
