// What the account server said at login: the servers, those on which the player has a club, and the one that
// he is about to enter.
#pragma once

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club {

inline constexpr Event<Value> SetCurrentServer{"SetCurrentServer"};

namespace LoginModel {

void SetServers(const Value& list);  // keeps copies, and nothing but a list
Value GetServers();                  // each with its `index`, from 1
Value GetPlayers();                  // those with a club; `sid` is their `id`

void SetAccount(const Value& account);
Value GetAccount();
Value GetRoleToken();  // of the player's club on the current server

void SetCurrentServer(Value server = {});  // the first if there is none; requests go there from now on
Value GetCurrentServer();

}  // namespace LoginModel
}  // namespace club
