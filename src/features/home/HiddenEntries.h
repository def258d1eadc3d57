// Decides which game modes and menu buttons are hidden.
#pragma once

#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club::home {

// An edition can replace this module to hide other entries.
struct HiddenEntries : SharedObject {
  virtual std::vector<std::string_view> names() const;
};

std::vector<std::string_view> hiddenButtonNames();  // in the current edition

}  // namespace club::home
