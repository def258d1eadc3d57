// Rewards, offers and costs as the game's tables tell them: amounts of currencies, and lists of goods.
//
//   club.give({{"d", 50}, {"item", goods(1001, 5)}, {"card", goods("Ardoisier4")}});
#pragma once

#include "libs/Value.h"

namespace club {

// So many of one
inline Value goods(const Value& id, const Value& count = 1) {
  return Value::list({{{"id", id}, {"num", count}}});
}

}  // namespace club
