#include "emulator/Match.h"
#include "emulator/matchStates/MatchStates.h"

namespace emulator {

void executeIndirectFreeKick(Match& match) { executeSituation(match); }  // TODO(P6)
void executeGoalKick(Match& match) { executeSituation(match); }  // TODO(P6)
void executeThrowIn(Match& match) { executeSituation(match); }  // TODO(P6)

}  // namespace emulator
