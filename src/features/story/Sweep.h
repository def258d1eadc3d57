// A rush: the rewards of one or several wins at once, for energy and a ticket each.
#pragma once

#include "features/story/Story.h"
#include "host/Task.h"

namespace club::story {

// Belong to no screen: what was won is told and given in any case.
Task<> sweepStageOnce(Stage stage);
Task<> sweepStage(Stage stage, int count);

}  // namespace club::story
