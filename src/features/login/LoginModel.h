// The player's account and clubs, and the list of servers
#pragma once

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::login {

inline constexpr Event<Value> CurrentServerChanged{"SetCurrentServer"};

namespace LoginModel {

void setServers(const Value& list);
Value getServers();
Value getServersWithClub();  // the servers on which the player has a club

bool canLogIn();
void rememberNewClub(const Value& player);  // `player` is {pid, name, token}

void setAccount(const Value& account);
Value getAccount();
Value getRoleToken();

// The default is the first server in the list.
void setCurrentServer(Value server = {});
Value getCurrentServer();

}  // namespace LoginModel
}  // namespace club::login
