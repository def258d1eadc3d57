// Settings that last until the program ends.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct Config {
  std::string accountServerUrl;  // ends in "/"
  std::string gameServerUrl;
  std::string replacementServerUrl;  // set by a developer, and used instead of the publisher's address
  Value resourceVersions = Value::record();  // by package
  // An edition or a developer can set these.
  std::string sceneInsteadOfLogin;
  bool showsMatchDebugPanel = false;
};

Config& config();

std::string withTrailingSlash(const std::string& server);

// Returns whether the client may send the player's login to `server`.
bool isTrustedServer(const std::string& server);

bool hasFlag(const std::string& flag);

}  // namespace club
