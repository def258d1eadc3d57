// Returns a random element of a list.
#pragma once

#include "host/Host.h"
#include "libs/Value.h"

namespace club {

inline Value randomItem(const Value& list) {
  if (list.size() == 0) return {};
  return list[host().random.integer(0, static_cast<int>(list.size()) - 1)];
}

template <class List>
auto randomItem(const List& list) {  // the list must not be empty
  return list[host().random.integer(0, static_cast<int>(std::size(list)) - 1)];
}

}  // namespace club
