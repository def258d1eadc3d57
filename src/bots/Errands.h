// A manager's daily errands: the screen to open, what to tap there, and the request that the server must
// answer.
#pragma once

#include <span>

#include "bots/Pilot.h"
#include "tessel/Screen.h"

namespace club::terminal {

struct Errand {
  const char* request;
  ScreenCall target;
  // Names of the objects to tap. `name=text` types text into a field. `name?` is skipped if it is missing.
  const char* touches;
  int maxConsecutiveFailures = 3;
};

std::span<const Errand> errands();

void run(const Errand& errand, Pilot& pilot);

}  // namespace club::terminal
