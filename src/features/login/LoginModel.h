#pragma once

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::login {

inline constexpr Event<Value> setCurrentServer{"SetCurrentServer"};

namespace LoginModel {

void setServers(const Value& list);
Value getServers();
Value getPlayers();  // the player's clubs; `sid` is the id of a club's server

// Returns false if no server is known, or if the player's club has no token.
bool canLogIn();
// The server may not list a new club immediately.
void rememberNewClub(const Value& player);  // on the current server: {pid, name, token}

void setAccount(const Value& account);
Value getAccount();
Value getRoleToken();

// Requests go to the selected server. The default is the first one.
void setCurrentServer(Value server = {});
Value getCurrentServer();

}  // namespace LoginModel
}  // namespace club::login
