// Friend requests. `pid` identifies a manager, and `sid` his server.
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::friends {

inline constexpr Event<Value> FriendRemoved{"FriendRemoved"};  // the argument is the friend's `pid`

// `managers` is a list of {pid, sid}. Returns whether the requests were sent.
Task<bool> requestFriendship(Value managers);
Task<bool> requestFriendship(Value pid, Value sid);
Task<> endFriendship(Value pid, Value sid);

}  // namespace club::friends
