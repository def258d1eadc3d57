// The state of the login. The login screen doesn't own this state, because the publisher's software also
// takes part in the login.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"

namespace club::login {

// Sent when the account server has confirmed the publisher's login. The argument is the player's sales
// channel.
inline constexpr Event<Value> LoginSuccess{"LoginSuccess"};

struct LoginSession {
  Deferred<bool> deviceRegistration;  // the account server refuses logins until the device is registered
  bool isSignedIn = false;            // whether the player is signed in with the publisher
  bool isInFirstMatch = false;        // the login screen doesn't connect during the first match
  // Only for a login with QQ
  bool isQQ = false;
  std::string openId, openKey;
};

LoginSession& loginSession();

}  // namespace club::login
