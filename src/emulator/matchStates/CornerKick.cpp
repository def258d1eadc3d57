#include "emulator/Match.h"
#include "emulator/matchStates/MatchStates.h"

namespace emulator {

void executeCornerKick(Match& match) { executeSituation(match); }  // TODO(P6)

}  // namespace emulator
