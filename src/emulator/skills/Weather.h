// The effects of the home ground's weather and grass on skills and abilities
#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput if the technology or its level doesn't exist.
void initWeatherAndGrassEffect(Match& match, const GroundTechnology& technology);

}  // namespace emulator
