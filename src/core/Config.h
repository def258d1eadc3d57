// Settings that survive a restart of the session. They aren't saved on the device.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct Config {
  std::string accountServerUrl;  // ends in "/"
  std::string sharedPagesUrl;    // address of the pages that players share by QR code
  std::string gameServerUrl;     // address to which the paths of requests are appended
  // The address to which the game server has redirected the client, or "". An edition that gets its server's
  // address from the publisher's software uses this address instead.
  std::string redirectUrl;
  std::string sceneAfterUpdate;  // the screen that opens after the update check, instead of the login
  bool ignoresUpdateRestart = false;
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

// Returns whether this client is the edition with the given flag, such as "lang_orv".
bool edition(const std::string& flag);

}  // namespace club
