// The account server's reply to the login: all servers, the player's clubs, and the selected server.
#pragma once

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::login {

inline constexpr Event<Value> setCurrentServer{"SetCurrentServer"};

namespace LoginModel {

void setServers(const Value& list);  // copies the list; ignores values that aren't lists
Value getServers();                  // each server has an `index`, from 1
Value getPlayers();                  // the player's clubs; `sid` is the id of a club's server

// Returns false after a damaged reply: no server is known, or the player's club lacks its token.
bool canLogIn();
// Remembers a new club, because the server's list may not contain the club immediately.
void rememberNewClub(const Value& player);  // on the current server: {pid, name, token}

void setAccount(const Value& account);
Value getAccount();
Value getRoleToken();  // token of the player's club on the current server

// Selects the first server by default; all requests go to the selected server
void setCurrentServer(Value server = {});
Value getCurrentServer();

}  // namespace LoginModel
}  // namespace club::login
