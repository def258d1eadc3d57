// Lists the game's screens for bots and tests.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "host/Modules.h"
#include "match/coregame/MatchScene.h"
#include "tessel/BaseCtrl.h"

namespace club {

inline std::set<std::string> screenPathsOutsideMatches() {
  std::set<std::string> paths;
  for (const Module& module : registeredEntries<Module>()) {
    if (module.path.starts_with("ui/controllers/") && !match::isMatchScreen(module.path) &&
        modules().make<BaseCtrl>(module.path))
      paths.insert(normalizeModulePath(module.path));
  }
  return paths;
}

// Environment variables can limit the longest tests to fewer screens:
//
//   SCREEN=offers         only screens with this text in their path
//   EVERY_NTH_SCREEN=10   a tenth of all screens
inline std::vector<std::string> screenPathsToTest() {
  const char* const wantedText = std::getenv("SCREEN");
  const char* const stepText = std::getenv("EVERY_NTH_SCREEN");
  const int step = std::max(1, stepText ? std::atoi(stepText) : 1);
  std::vector<std::string> sample;
  int index = 0;
  for (const std::string& path : screenPathsOutsideMatches())
    if (wantedText ? path.find(wantedText) != path.npos : index++ % step == 0) sample.push_back(path);
  if (sample.empty()) throw std::runtime_error("no such screen");
  return sample;
}

}  // namespace club
