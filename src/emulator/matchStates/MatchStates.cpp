#include "emulator/matchStates/MatchStates.h"

#include "emulator/Match.h"

namespace emulator {

const char* stateName(MatchState) { return {}; }  // TODO(P2)
void changeState(Match&, MatchState) {}           // TODO(P2)
void executeState(Match&) {}                      // TODO(P2)
void executeSituation(Match&) {}                  // TODO(P2)
void freeze(Match&, FrozenType) {}                // TODO(P2)

}  // namespace emulator
