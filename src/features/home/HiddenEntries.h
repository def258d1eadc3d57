// Names of buttons on the home screen and in its menus that an edition or its publisher hides
#pragma once

#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club::home {

struct HiddenEntries : Shared {
  virtual std::vector<std::string_view> names() const;
};

std::vector<std::string_view> hiddenButtonNames();  // for the current edition

}  // namespace club::home
