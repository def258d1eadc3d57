// Starts the client, restarts it, or changes to another server.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

void startUp();

// These functions take effect after the current frame.
void restart();
void restartWithFreshContent();
bool changeServerTo(const std::string& server);

// Edition-specific code that runs before the services are created. Registered as "distribute/<flag>".
struct FlagModule : Shared {
  virtual void load() = 0;
};

// Sets the servers' addresses. An edition can replace this class with its own module "config".
struct Configuration : Shared {
  virtual void load();
};

}  // namespace club
