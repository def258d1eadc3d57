// What the account server said at login: the servers, those on which the player has a club, and the one that
// he is about to enter.
#pragma once

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::login {

inline constexpr Event<Value> setCurrentServer{"SetCurrentServer"};

namespace LoginModel {

void setServers(const Value& list);  // keeps copies, and nothing but a list
Value getServers();                  // each with its `index`, from 1
Value getPlayers();                  // those with a club; `sid` is their `id`

// False after a damaged answer: there is no server, or the club that he has there lacks its token.
bool hasLoginMethod();
// The server's list may lack the new club for a while.
void onClubFounded(const Value& player);  // on the current server: {pid, name, token}

void setAccount(const Value& account);
Value getAccount();
Value getRoleToken();  // of the player's club on the current server

void setCurrentServer(Value server = {});  // the first if there is none; requests go there from now on
Value getCurrentServer();

}  // namespace LoginModel
}  // namespace club::login
