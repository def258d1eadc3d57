// Makes a match ready for its first frame.
#pragma once

#include <memory>

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Throws InvalidInput when the record can't be played.
std::unique_ptr<Match> makeMatch(const Initializer& initializer);
void init(Match& match, const Initializer& initializer);

void moveToDefaultState(Match& match);   // everybody to his kick-off spot
void resetAthletesStates(Match& match);  // a fresh start for every athlete of both sides

}  // namespace emulator
