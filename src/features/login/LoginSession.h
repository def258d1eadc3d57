// How far the login has come. It outlives the login screen, as the publisher's software has its part in it.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"

namespace club::login {

// The publisher's software has logged the player in, and the account server knows him: his sales channel
inline constexpr Event<Value> LoginSuccess{"LoginSuccess"};

struct LoginSession {
  Deferred<bool> deviceRegistration;  // to the account server, which answers no login before
  bool isSignedIn = false;            // with the publisher
  bool isInFirstMatch = false;        // which leads back over the login
  // Of a login by way of QQ
  bool isQQ = false;
  std::string openId, openKey;
};

LoginSession& loginSession();

}  // namespace club::login
