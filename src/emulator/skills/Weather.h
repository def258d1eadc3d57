// The effects of weather and grass on both teams
#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

void initWeatherAndGrassEffect(Match& match, const WeatherAndGrass& weatherAndGrass);

}  // namespace emulator
