// Decides which game modes and menu buttons are hidden.
#pragma once

#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club::home {

struct HiddenEntries : SharedObject {
  virtual std::vector<std::string_view> names() const;
};

std::vector<std::string_view> hiddenButtonNames();

}  // namespace club::home
