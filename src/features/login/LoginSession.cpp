#include "features/login/LoginSession.h"

#include "host/Session.h"

namespace club {

LoginSession& loginSession() { return service<LoginSession>(); }

}  // namespace club
