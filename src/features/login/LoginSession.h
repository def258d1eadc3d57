#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"

namespace club::login {

// The argument is the player's sales channel.
inline constexpr Event<Value> LoginSuccess{"LoginSuccess"};

struct LoginSession {
  Deferred<bool> deviceRegistration;  // the account server refuses logins until the device is registered
  bool isSignedIn = false;            // with the publisher
  bool isInFirstMatch = false;        // the login screen doesn't connect during the first match
  bool isQQ = false;
  std::string openId, openKey;
};

LoginSession& loginSession();

}  // namespace club::login
