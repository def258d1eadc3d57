// Facts about the current login
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"

namespace club::login {

// The argument is the app's distribution channel, such as "huawei".
inline constexpr Event<Value> LoginSuccess{"LoginSuccess"};

struct LoginSession {
  Deferred<bool> deviceRegistration;  // the account server refuses logins until the device is registered
  bool isSignedInWithPublisher = false;
  bool isInFirstMatch = false;
  bool isQQ = false;  // the player has logged in with QQ, so the home screen shows its badge
  std::string openId, openKey;
};

LoginSession& loginSession();

}  // namespace club::login
