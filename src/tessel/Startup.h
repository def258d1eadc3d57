// How the client begins, and how it begins anew.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

// What the entry scene runs, at launch and after every restart.
void startUp();

// These act after the current frame: everything on screen and in memory goes, and the client starts again.
void restart();
void restartFromLogin();                         // with all content fetched anew
bool changeServerTo(const std::string& server);  // false if it can't be trusted: then nothing happens

// An edition may bring code that runs early, to answer native events and to start tasks of its own. It is
// registered as "distribute/<flag>" and lives until the next restart.
struct FlagModule : Shared {
  virtual void load() = 0;
};

// Sets the addresses. An edition replaces the module "config".
struct Configuration : Shared {
  virtual void load();
};

}  // namespace club
