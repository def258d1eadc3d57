#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

void initWeatherAndGrassEffect(Match& match, const WeatherAndGrass& technology);

}  // namespace emulator
