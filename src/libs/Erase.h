// Takes elements out of a list that may change while they end: a listener may hold the last view of a screen,
// whose own listeners then leave the same list.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace club {

template <class T, class Match>
void eraseEach(std::vector<T>& list, Match match) {
  for (auto found = list.begin(); (found = std::ranges::find_if(list, match)) != list.end();) {
    const T ended = std::move(*found);
    list.erase(found);
  }
}

}  // namespace club
