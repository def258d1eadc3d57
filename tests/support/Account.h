// Updates the client as if the server had sent `account` in reply to the request "player".
#pragma once

#include "tessel/ReplyListeners.h"

namespace club {

inline void applyAccount(const Value& account) {
  replyListeners().callSuccessListeners({.success = true, .val = account, .path = "player"});
}

}  // namespace club
