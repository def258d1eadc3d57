// Everyday tasks for a bot. A task succeeds if the server accepts its `request`.
#pragma once

#include <span>

#include "bots/Pilot.h"
#include "tessel/Screen.h"

namespace club::bots {

struct Errand {
  const char* request;
  ScreenCall target;
  // Names of the objects to tap. `name=text` types text into a field. `name?` is skipped if it is missing.
  const char* touches;
  int maxDaysWithoutSuccess = 0;  // more for events, because they aren't always open
};

std::span<const Errand> errands();

void run(const Errand& errand, Pilot& pilot);

}  // namespace club::bots
