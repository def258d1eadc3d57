// Removes elements from a list that may change meanwhile: destroying a listener may destroy the last
// reference to a view, whose own listeners then leave the same list.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace club {

template <class T, class Match>
void eraseMatching(std::vector<T>& list, Match match) {
  for (auto found = list.begin(); (found = std::ranges::find_if(list, match)) != list.end();) {
    const T ended = std::move(*found);
    list.erase(found);
  }
}

}  // namespace club
