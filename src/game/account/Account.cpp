#include "game/account/Account.h"

#include "tessel/RequestListeners.h"

namespace club {

void loadAccount(const Value& player) {
  requestListeners().callSuccessListeners({.success = true, .val = player, .path = "player"});
}

}  // namespace club
