// Clears a parent and makes one view for each entry:
//
//   refill<RewardBox>(*rewards, model.rewards(),
//                     [](RewardBox& box, const Value& reward) { box.InitView(reward); });
//
// The old ones count as children until the end of the frame.
#pragma once

#include <string>

#include "host/Modules.h"
#include "libs/Value.h"

namespace club {

inline Value::Items entriesOf(const Value& list) { return list.items(); }
template <class List>
const List& entriesOf(const List& list) {
  return list;
}

template <std::derived_from<Node> V, class List, class Fill>
void refill(Node& parent, const List& list, Fill fill) {
  parent.clearChildren();
  size_t place = 0;
  for (const auto& entry : entriesOf(list)) {
    const auto view = makePart<V>();
    view->name = std::to_string(place);
    parent.add(view);
    if constexpr (std::is_invocable_v<Fill, V&, decltype(entry), size_t>)
      fill(*view, entry, place);
    else
      fill(*view, entry);
    ++place;
  }
}

}  // namespace club
