#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput for a wrong level. An unknown weather or grass is allowed only at level 0.
void initWeatherAndGrassEffect(Match& match, const GroundConditions& technology);

}  // namespace emulator
