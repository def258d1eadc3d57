// The state of the login. It outlives the login screen, because the publisher's software takes part in the
// login.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"

namespace club::login {

// The account server has confirmed the publisher's login. The argument is the player's sales channel.
inline constexpr Event<Value> LoginSuccess{"LoginSuccess"};

struct LoginSession {
  Deferred<bool> deviceRegistration;  // the account server answers no login before the registration
  bool isSignedIn = false;            // with the publisher
  bool isInFirstMatch = false;        // the first match returns through the login screen
  // Only for a login with QQ
  bool isQQ = false;
  std::string openId, openKey;
};

LoginSession& loginSession();

}  // namespace club::login
