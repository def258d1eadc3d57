// Sends friend requests, and removes friends. `pid` identifies a manager, and `sid` the manager's server.
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::friends {

inline constexpr Event<Value> FriendRemoved{"FriendRemoved"};  // the argument is the friend's `pid`

// Keeps the number of friends, or its limit, if the server leaves it out.
void updateFriendsCount(const Value& friendsIndex);

// `managers` is a list of {pid, sid}. Returns whether the requests were sent.
Task<bool> sendFriendRequests(Value managers);
Task<bool> sendFriendRequest(Value pid, Value sid);
Task<> removeFriend(Value pid, Value sid);

}  // namespace club::friends
