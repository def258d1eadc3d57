// The paths of all screens and dialogs that open without a match in progress.
#pragma once

#include <set>
#include <string>

#include "host/Modules.h"
#include "match/coregame/MatchScene.h"
#include "tessel/BaseCtrl.h"

namespace club {

inline std::set<std::string> allScreens() {
  std::set<std::string> paths;
  for (const Module& module : registered<Module>()) {
    if (module.path.starts_with("ui/controllers/") && !match::isPartOfMatch(module.path) &&
        modules().make<BaseCtrl>(module.path))
      paths.insert(modulePath(module.path));
  }
  return paths;
}

}  // namespace club
