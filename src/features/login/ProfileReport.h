// Tells the publisher's software who enters the game. An edition tells more.
#pragma once

#include "host/Owner.h"

namespace club::login {

struct ProfileReport : Shared {
  virtual void entered();                       // the profile is there
  virtual void reportNewClub(const Value& id);  // and here it isn't yet
  virtual void reportServer(const Value&) {}
};

ProfileReport& profileReport();

}  // namespace club::login
