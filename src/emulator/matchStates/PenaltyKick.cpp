#include "emulator/Match.h"
#include "emulator/matchStates/MatchStates.h"

namespace emulator {

void executePenaltyKick(Match& match) { executeSituation(match); }          // TODO(P6)
void executePenaltyShootOutKick(Match& match) { executeSituation(match); }  // TODO(P6)

}  // namespace emulator
