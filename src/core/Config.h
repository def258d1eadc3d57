// Settings that outlive a restart of the client.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct Config {
  std::string accountServerUrl;  // the account server, ending in "/"
  std::string sharedPagesUrl;    // pages that players share, opened by a QR code
  std::string gameServerUrl;     // the game server, to which relative request paths are added
  // The address to which the game server redirected the client; the publisher's software prefers this address
  std::string redirectUrl;
  std::string sceneAfterUpdate;  // opened after the update check, instead of the login
  bool ignoreUpdateRestart = false;
  bool showsMatchDebugPanel = false;
  Value resourceVersions = Value::record();  // by package
  bool keepsServerAddresses = false;         // the next start-up keeps the current addresses
};

Config& config();

// Returns the address with "/" at its end, so that paths can be appended.
std::string withTrailingSlash(const std::string& server);

// Returns whether the client may send the player's login to this server. The client never moves from an
// encrypted connection to an unencrypted one. If the build lists trusted hosts, all other hosts are refused.
bool trusted(const std::string& server);

// Returns whether the host reports this distribution flag.
bool edition(const std::string& flag);

}  // namespace club
