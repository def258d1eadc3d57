#include "emulator/Match.h"
#include "emulator/matchStates/MatchStates.h"

namespace emulator {

void executeCenterDirectFreeKick(Match& match) { executeSituation(match); }  // TODO(P6)
void executeWingDirectFreeKick(Match& match) { executeSituation(match); }    // TODO(P6)

}  // namespace emulator
