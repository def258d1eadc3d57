#include "emulator/skills/Weather.h"

#include "emulator/Match.h"

namespace emulator {

void initWeatherAndGrassEffect(Match&, const GroundTechnology&) {}  // TODO(P7)

}  // namespace emulator
