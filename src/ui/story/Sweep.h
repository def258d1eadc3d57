// A rush: the rewards of one or several wins at once, for energy and a ticket each.
#pragma once

#include "host/Task.h"
#include "ui/story/Story.h"

namespace club::story {

// Belong to no screen: what was won is told and given in any case.
Task<> rushOnce(Stage stage);
Task<> rush(Stage stage, int count);

}  // namespace club::story
