#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

// Inserts the arguments into the text with this key. Stops at the first absent argument.
std::string transWithArguments(const std::string& key, const std::vector<Value>& arguments);

template <class... V>
std::string trans(const std::string& key, const V&... arguments) {
  return transWithArguments(key, {Value(arguments)...});
}

}  // namespace club
