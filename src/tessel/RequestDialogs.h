// What the player sees of a request.
#pragma once

#include <memory>
#include <string>

#include "host/Task.h"

namespace club {

std::shared_ptr<void> showWaiting();  // until the last holder lets go, and to the end of the next frame
Task<bool> askForRetry(std::string why);
Task<bool> tellFailure(std::string why);
Task<bool> tellExpiredLogin(std::string why);

}  // namespace club
