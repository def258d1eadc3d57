// What the home ground's weather and grass take from the skills and abilities.
#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput for a technology or level that doesn't exist.
void initWeatherAndGrassEffect(Match& match, const GroundTechnology& technology);

}  // namespace emulator
