// Returns the names of the tutorial's current overlays.
#pragma once

#include <string>
#include <vector>

#include "host/Stage.h"

namespace club::guide {

inline std::vector<std::string> overlays() {
  std::vector<std::string> shown;
  if (const auto layer = stage().root().find("Guide"))
    for (const auto& overlay : layer->children())
      if (overlay->isVisible()) shown.push_back(overlay->objectName);
  return shown;
}

}  // namespace club::guide
