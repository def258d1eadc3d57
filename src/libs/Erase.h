// Removes elements from a list, even if an element's destructor removes other elements from the same list.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace club {

template <class T, class Predicate>
void eraseMatching(std::vector<T>& list, Predicate predicate) {
  for (auto found = list.begin(); (found = std::ranges::find_if(list, predicate)) != list.end();) {
    const T removedElement = std::move(*found);
    list.erase(found);
  }
}

}  // namespace club
