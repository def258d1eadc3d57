// Plays real matches, or watches them, as somebody who skips whatever can be skipped.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "support/Player.h"

namespace club {

// Until a match has been shown and the player is back on the screen from which he went.
inline bool playThrough(Player& c, const std::string& screenPath) {
  constexpr const char* waysOn[] = {"btnContinue", "comfirm", "button2", "skip"};  // the topmost first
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
