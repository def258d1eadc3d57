// Tells the publisher's software who plays, at certain moments: "Login", and "Create" for a club that has
// just got its name. An edition tells more.
#pragma once

#include <string>

#include "host/Owner.h"

namespace club {

struct ProfileReport : Shared {
  virtual void send(const std::string& moment);  // of the player who has logged in
  virtual void newClub(const Value& id);         // there is no profile yet
  virtual void serverChosen(const Value&) {}
};

ProfileReport& profileReport();

}  // namespace club
