#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

// Returns the text for this key with the arguments filled in. The first absent argument ends the list.
std::string translateWithArguments(const std::string& key, const std::vector<Value>& arguments);

template <class... V>
std::string trans(const std::string& key, const V&... arguments) {
  return translateWithArguments(key, {Value(arguments)...});
}

}  // namespace club
