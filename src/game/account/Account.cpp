#include "game/account/Account.h"

#include "tessel/RequestListeners.h"

namespace club {

void applyAccount(const Value& player) {
  requestListeners().callSuccessListeners({.success = true, .val = player, .path = "player"});
}

}  // namespace club
