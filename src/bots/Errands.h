// The daily errands of a manager. Each row has a screen, the touches there, and the request that the game
// server must answer.
#pragma once

#include <span>

#include "bots/Pilot.h"
#include "tessel/Screen.h"

namespace club::terminal {

struct Errand {
  const char* request;
  Target where;
  // Names of objects in order; `name=text` types the text, and `name?` is optional
  const char* touches;
  int maxFailedVisits = 3;  // number of visits in a row that may fail, because some events take days
};

std::span<const Errand> errands();

void run(const Errand& errand, Pilot& pilot);  // stops if a touch isn't possible

}  // namespace club::terminal
