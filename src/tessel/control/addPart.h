// For views of which there are as many as a table has rows: Ui.h declares single ones.
#pragma once

#include <string>

#include "host/Modules.h"

namespace club {

template <std::derived_from<Node> T, class... Arguments>
std::shared_ptr<T> addPart(Node& owner, const std::string& name, Arguments&&... arguments) {
  const auto part = makePart<T>(std::forward<Arguments>(arguments)...);
  static_cast<Node&>(*part).name = name;  // the view may have a text called name
  owner.add(part);
  return part;
}

}  // namespace club
