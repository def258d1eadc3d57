// Returns a random element of a list.
#pragma once

#include "host/Host.h"
#include "libs/Value.h"

namespace club {

inline Value randomItem(const Value& list) {
  if (list.size() == 0) return {};
  return list[host().random.integer(0, static_cast<int>(list.size()) - 1)];
}

template <class T>
T randomItem(const std::vector<T>& list) {  // the list must not be empty
  return list[host().random.integer(0, static_cast<int>(list.size()) - 1)];
}

}  // namespace club
