#pragma once

#include "host/Owner.h"

namespace club::login {

struct ProfileReporter : Shared {
  virtual void entered();                       // called when the profile has loaded
  virtual void reportNewClub(const Value& id);  // called before the profile has loaded
  virtual void reportServer(const Value&) {}
};

ProfileReporter& profileReporter();

}  // namespace club::login
