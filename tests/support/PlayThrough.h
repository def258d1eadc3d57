// Plays or watches real matches and skips everything that can be skipped.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "support/Player.h"

namespace club {

// Plays until a match is over and the player is back on the screen before the match.
inline bool playThrough(Player& c, const std::string& screenPath) {
  constexpr const char* waysOn[] = {"btnContinue", "comfirm", "button2", "skip"};  // in order of priority
  for (int step = 0, played = 0; step < 1000; ++step) {
    c.seconds(1);
    if (match::MatchScene::current()) ++played;
    const SceneInfo* screen = scenes().curSceneInfo();
    if (played > 0 && screen && screen->path == screenPath && screen->view) return true;
    for (const char* name : waysOn)
      if (c.has(name)) {
        c.tapNow(name);
        break;
      }
  }
  return false;
}

}  // namespace club
