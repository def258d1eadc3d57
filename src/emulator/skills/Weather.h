#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

void initWeatherAndGrassEffect(Match& match, const GroundConditions& technology);

}  // namespace emulator
