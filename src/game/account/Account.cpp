#include "game/account/Account.h"

#include "tessel/ReplyListeners.h"

namespace club {

void applyAccount(const Value& account) {
  replyListeners().callSuccessListeners({.success = true, .val = account, .path = "player"});
}

}  // namespace club
