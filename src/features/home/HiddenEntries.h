// The buttons of the home and its menus that an edition or its publisher leaves out, by their names.
#pragma once

#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club::home {

struct HiddenEntries : Shared {
  virtual std::vector<std::string_view> names() const;
};

std::vector<std::string_view> hiddenEntries();  // of this edition

}  // namespace club::home
