#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput if a level isn't between 0 and 10, or if it is above 0 for an unknown weather or grass.
void initWeatherAndGrassEffect(Match& match, const GroundConditions& technology);

}  // namespace emulator
