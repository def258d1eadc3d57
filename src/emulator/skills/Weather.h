#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput for an unknown weather, grass or level.
void initWeatherAndGrassEffect(Match& match, const GroundConditions& technology);

}  // namespace emulator
