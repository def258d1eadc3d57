#include "features/login/LoginSession.h"

#include "host/Session.h"

namespace club::login {

LoginSession& loginSession() { return service<LoginSession>(); }

}  // namespace club::login
