// Settings that outlive a restart of the client.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct Config {
  std::string accountUrl;       // the account server, ending in "/"
  std::string qrUrl;            // pages that players share
  std::string baseUrl;          // the game server that relative request paths belong to
  std::string changeServerUrl;  // where the game sent us; the edition's software prefers it to all others
  std::string afterEntryScene;  // opened after the update check in place of the login
  bool ignoreUpdateRestart = false;
  bool debugMatchScene = false;              // shows a panel for developers over a match
  Value resourceVersions = Value::record();  // by package
  bool isServerSelected = false;             // the next start-up keeps the addresses as they are
};

Config& config();

std::string serverAddress(const std::string& server);  // ends in "/", as paths are added to it

// Whether the client may go where a server sends it, with the player's login: never from a secured connection
// to an open one, and only to the build's own hosts where it names them.
bool trusted(const std::string& server);

// Whether the host reports this distribution flag.
bool edition(const std::string& flag);

}  // namespace club
