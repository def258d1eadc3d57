// Reports the player's profile to the publisher's software.
#pragma once

#include "host/Owner.h"

namespace club::login {

struct ProfileReport : Shared {
  virtual void entered();                       // called when the profile has loaded
  virtual void reportNewClub(const Value& id);  // called before the profile has loaded
  virtual void reportServer(const Value&) {}
};

ProfileReport& profileReport();

}  // namespace club::login
