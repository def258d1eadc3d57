// The daily errands of a manager. Each row names a screen, the touches on this screen, and the request that
// the game server must then answer.
#pragma once

#include <span>

#include "bots/Pilot.h"
#include "tessel/Screen.h"

namespace club::terminal {

struct Errand {
  const char* request;
  Target where;
  // Names of the objects to touch, in order. `name=text` types a text, and `name?` is optional
  const char* touches;
  // Number of visits in a row at which the errand may fail, because some events take days
  int maxFailedVisits = 3;
};

std::span<const Errand> errands();

void run(const Errand& errand, Pilot& pilot);  // stops if a touch isn't possible

}  // namespace club::terminal
