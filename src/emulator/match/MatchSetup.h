// Creates a match from its record.
#pragma once

#include <memory>

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput if `initializer` is invalid.
std::unique_ptr<Match> makeMatch(const Initializer& initializer);

void moveToDefaultState(Match& match);  // places the athletes for a kick-off
void resetAthletesStates(Match& match);

}  // namespace emulator
