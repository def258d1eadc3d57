// Starts the client, restarts it, or changes to another server.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

void startUp();

// These functions take effect after the current frame.
void restart();
void restartAndRedownloadContent();
bool changeServerTo(const std::string& server);

// Runs at start-up if its flag is set. Its module path is "distribute/<flag>".
struct EditionModule : SharedObject {
  virtual void load() = 0;
};

// Sets the servers' addresses. An edition can override this.
struct ServerAddressSetup : SharedObject {
  virtual void load();
};

}  // namespace club
