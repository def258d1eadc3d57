// Replaces the children of an object with one view for each entry of a list:
//
//   refill<RewardBox>(*rewards, model.rewards(),
//                     [](RewardBox& box, const Value& reward) { box.initView(reward); });
//
//   refill<RewardBox>(*rewards, model.rewards());  // the same, because `RewardBox` has `initView(reward)`
//
// The function may also take the entry's index. The old views stay in `children` until the end of the frame.
#pragma once

#include <string>

#include "core/Callback.h"
#include "libs/Value.h"
#include "tessel/control/addPart.h"

namespace club {

inline Value::Items itemsOf(const Value& list) { return list.items(); }
template <class List>
const List& itemsOf(const List& list) {
  return list;
}

template <std::derived_from<Node> V, class List, class Fill>
void refill(Node& parent, const List& list, Fill fill) {
  parent.clearChildren();
  for (size_t index = 0; const auto& entry : itemsOf(list)) {
    const auto view = addPart<V>(parent, std::to_string(index));
    callWithAcceptedArguments(fill, *view, entry, index);
    ++index;
  }
}

template <std::derived_from<Node> V, class List>
void refill(Node& parent, const List& list) {
  refill<V>(parent, list, [](V& view, const auto& entry) { view.initView(entry); });
}

}  // namespace club
