// Applies the user's operations, such as new tactics or an aimed shot, between two frames. The functions
// return false if the operation is impossible.
#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

bool applyTactics(Match& match, const Tactics& tactics);
bool applyFormation(Match& match, const LineUpChange& change);  // impossible during open play
bool applyShoot(Match& match, const AimedShot& shot);
bool applyManual(Match& match, const ManualChoice& choice);

bool applyOperation(Match& match, const Operation& operation);

}  // namespace emulator
