// Starts and restarts the client.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

// Called by the host, at launch and after every restart.
void startUp();

// These functions take effect after the current frame. They end the session and start the client again.
void restart();
void restartWithFreshContent();  // also makes the client download all content again
// Returns false and does nothing if the server can't be trusted
bool changeServerTo(const std::string& server);

// Code of an edition that runs early, because it answers native events or starts its own tasks. The module is
// registered as "distribute/<flag>" and lives until the next restart.
struct FlagModule : Shared {
  virtual void load() = 0;
};

// Sets the servers' addresses. An edition replaces the module "config".
struct Configuration : Shared {
  virtual void load();
};

}  // namespace club
