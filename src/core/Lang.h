// What players read, in their language.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

// Arguments go in as they print; those after an absent one are left out.
std::string transList(const std::string& key, const std::vector<Value>& arguments);

template <class... V>
std::string trans(const std::string& key, const V&... arguments) {
  return transList(key, {Value(arguments)...});
}

}  // namespace club
