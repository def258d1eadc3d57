// Repeats a stage of the story without playing the match.
#pragma once

#include "features/story/Story.h"
#include "host/Task.h"

namespace club::story {

// Start these tasks with `launch`, so that the reward is granted and shown even if the map closes.
Task<> sweepStageOnce(Stage stage);
Task<> sweepStage(Stage stage, int count);

}  // namespace club::story
