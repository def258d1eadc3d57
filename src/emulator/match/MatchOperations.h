// What the user does to a running match, live or from a replay. Applied between two frames; each answers
// whether it changed anything. An operation that can't be carried out changes nothing.
#pragma once

#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

bool applyTactics(Match& match, const Tactics& tactics);
bool applyFormation(Match& match, const LineUpChange& change);  // at a stoppage only
bool applyShoot(Match& match, const TouchShot& shot);
bool applyManual(Match& match, const ManualChoice& choice);

// Stored by the number of the frame after which it was played; replaying it there gives the same match.
bool applyOperation(Match& match, const Operation& operation);

}  // namespace emulator
