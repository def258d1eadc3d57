#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput if `technology` is invalid.
void initWeatherAndGrassEffect(Match& match, const GroundConditions& technology);

}  // namespace emulator
