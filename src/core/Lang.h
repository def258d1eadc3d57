#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

// Uses only the arguments before the first absent one.
std::string translateWithArguments(const std::string& key, const std::vector<Value>& arguments);

template <class... V>
std::string trans(const std::string& key, const V&... arguments) {
  return translateWithArguments(key, {Value(arguments)...});
}

}  // namespace club
