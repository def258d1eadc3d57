// Translates text keys, as in `trans("day", 3)`.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

// Ignores the first absent argument and those after it.
std::string translateWithArguments(const std::string& key, const std::vector<Value>& arguments);

template <class... V>
std::string trans(const std::string& key, const V&... arguments) {
  return translateWithArguments(key, {Value(arguments)...});
}

}  // namespace club
