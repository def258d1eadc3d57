#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

// Called by the host, at launch and after every restart.
void startUp();

// These functions take effect after the current frame.
void restart();
void restartWithFreshContent();  // also downloads all content again
// Returns false if the server can't be trusted
bool changeServerTo(const std::string& server);

// An edition's code that runs early, registered as "distribute/<flag>"
struct FlagModule : Shared {
  virtual void load() = 0;
};

// Sets the servers' addresses. An edition can replace the module "config".
struct Configuration : Shared {
  virtual void load();
};

}  // namespace club
