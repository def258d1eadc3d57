// The player's account, the list of servers with the player's clubs, and the selected server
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
// Remembers a club on the current server, which may not list it immediately.
void rememberNewClub(const Value& player);  // `player` is {pid, name, token}

void setAccount(const Value& account);
Value getAccount();
Value getRoleToken();

// Selects the server that receives all requests. The default is the first server in the list.
void setCurrentServer(Value server = {});
Value getCurrentServer();

}  // namespace LoginModel
}  // namespace club::login
