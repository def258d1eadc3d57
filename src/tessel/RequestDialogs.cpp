#include "tessel/RequestDialogs.h"

#include "libs/Debug.h"

namespace club {

std::shared_ptr<void> showWaiting() { return nullptr; }
Task<bool> askForRetry(std::string why) {
  echoError(why);
  co_return false;
}
Task<bool> tellFailure(std::string why) {
  echoError(why);
  co_return true;
}
Task<bool> tellExpiredLogin(std::string why) {
  echoError(why);
  co_return true;
}

}  // namespace club
