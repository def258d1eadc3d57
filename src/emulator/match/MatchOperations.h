// The user's operations during a match, live or from a replay. They are applied between two frames, and
// return whether they have changed anything. Impossible operations change nothing.
#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

bool applyTactics(Match& match, const Tactics& tactics);
bool applyFormation(Match& match, const LineUpChange& change);  // only during a stoppage
bool applyShoot(Match& match, const TouchShot& shot);
bool applyManual(Match& match, const ManualChoice& choice);

// Replays store an operation with the number of the preceding frame.
bool applyOperation(Match& match, const Operation& operation);

}  // namespace emulator
