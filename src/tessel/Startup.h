// Starts the client, restarts it, or changes to another server.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

void startUp();

struct RestartOptions {
  bool keepsServerAddresses = false;
  bool followsUpdate = false;
};
// These three functions take effect after the current frame.
void restart(RestartOptions options = {});
void restartAndRedownloadContent();
bool changeServerTo(const std::string& server);  // returns false if the server isn't trusted

// Returns the options of the restart that began this session.
const RestartOptions& latestRestart();

// Runs at start-up if its flag is set. Its module path is "distribute/<flag>".
struct EditionModule : SharedObject {
  virtual void load() = 0;
};

// Sets the servers' addresses.
struct ServerAddressSetup : SharedObject {
  void load() const;
  // A name from `HostOptions::addresses`. An edition can override this.
  virtual const char* accountServer() const { return "account"; }
};

}  // namespace club
