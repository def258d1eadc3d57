// The player's account, all servers and the player's clubs on them, and the selected server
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
// Remembers a new club on the current server, because the next server list may not contain the club yet.
void rememberNewClub(const Value& player);  // `player` is {pid, name, token}

void setAccount(const Value& account);
Value getAccount();
Value getRoleToken();

// Selects the server that receives all requests. The default is the first server in the list.
void setCurrentServer(Value server = {});
Value getCurrentServer();

}  // namespace LoginModel
}  // namespace club::login
