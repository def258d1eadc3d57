#include "emulator/TeamStates.h"

#include "emulator/Match.h"

namespace emulator {

void execute(Team&) {}                 // TODO(P2)
void changeState(Team&, TeamState) {}  // TODO(P2)

}  // namespace emulator
