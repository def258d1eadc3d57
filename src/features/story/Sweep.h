// Repeats three-star stages without playing. Each repetition costs energy and a ticket.
#pragma once

#include "features/story/Story.h"
#include "host/Task.h"

namespace club::story {

// Start these tasks with `launch`, so that the reward is granted and shown even if the map closes.
Task<> sweepStageOnce(Stage stage);
Task<> sweepStage(Stage stage, int count);

}  // namespace club::story
