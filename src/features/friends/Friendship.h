// Friendship with another manager, wherever he shows: `pid` names him, and `sid` the server on which he
// plays.
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::friends {

inline constexpr Event<Value> FriendRemoved{"FriendRemoved"};  // his `pid`

// Asks one manager or more, a list of {pid, sid}, and tells the player that it has gone out. Answers
// whether it has.
Task<bool> requestFriendship(Value managers);
Task<bool> requestFriendship(Value pid, Value sid);
Task<> endFriendship(Value pid, Value sid);

}  // namespace club::friends
