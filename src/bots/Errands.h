// What a manager does in each mode whenever he comes, a line each: where it begins, what he touches, and the request
// that the game server has to answer for it.
#pragma once

#include <span>

#include "terminal/Pilot.h"
#include "tessel/Screen.h"

namespace club::terminal {

struct Errand {
  const char* request;
  Target where;
  // In turn, by name. `name=text` writes it there, and `name?` is a question that comes at times.
  const char* touches;
  int patience = 3;  // visits in a row that may bring nothing, as some events take their time
};

std::span<const Errand> errands();

void run(const Errand& errand, Pilot& pilot);  // as far as he gets

}  // namespace club::terminal
