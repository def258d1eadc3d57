#include "emulator/MatchOperations.h"

#include "emulator/Match.h"

namespace emulator {

bool applyTactics(Match&, const Tactics&) { return {}; }         // TODO(P2)
bool applyFormation(Match&, const LineUpChange&) { return {}; }  // TODO(P2)
bool applyShoot(Match&, const TouchShot&) { return {}; }         // TODO(P2)
bool applyManual(Match&, const ManualChoice&) { return {}; }     // TODO(P2)
bool applyOperation(Match&, const Operation&) { return {}; }     // TODO(P2)

}  // namespace emulator
