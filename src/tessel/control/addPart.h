// Creates views that aren't declared with `Ui`, such as several views of the same class.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "host/Modules.h"

namespace club {

template <std::derived_from<Node> T, class... Arguments>
std::shared_ptr<T> addPart(Node& parent, const std::string& name, Arguments&&... arguments) {
  const auto node = makeViewPart<T>(std::forward<Arguments>(arguments)...);
  node->objectName = name;
  parent.add(node);
  return node;
}

// Creates several views, numbered from 1:
//
//   const Parts<SkillCell> skills = addParts<SkillCell>(*skillRow, "s", 6);  // s1 to s6
template <class T>
using Parts = std::vector<std::shared_ptr<T>>;
template <std::derived_from<Node> T>
Parts<T> addParts(Node& parent, const std::string& namePrefix, int count) {
  Parts<T> parts;
  for (int i = 1; i <= count; ++i) parts.push_back(addPart<T>(parent, namePrefix + std::to_string(i)));
  return parts;
}

}  // namespace club
