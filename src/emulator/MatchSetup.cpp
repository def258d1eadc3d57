#include "emulator/MatchSetup.h"

#include "emulator/Match.h"

namespace emulator {

std::unique_ptr<Match> makeMatch(const Initializer&) { return {}; }  // TODO(P2)
void init(Match&, const Initializer&) {}                             // TODO(P2)
void moveToDefaultState(Match&) {}                                   // TODO(P2)
void resetAthletesStates(Match&) {}                                  // TODO(P2)

}  // namespace emulator
