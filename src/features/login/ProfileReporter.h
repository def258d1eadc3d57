// Reports logins, new clubs and changes of the server to the publisher. Editions can replace this class.
#pragma once

#include "host/Owner.h"

namespace club::login {

struct ProfileReporter : SharedObject {
  virtual void reportLogin();
  virtual void reportNewClub(const Value& id);  // called before the account has loaded
  virtual void reportServerChange(const Value&) {}
};

ProfileReporter& profileReporter();

}  // namespace club::login
