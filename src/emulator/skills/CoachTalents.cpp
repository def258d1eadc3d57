#include "emulator/skills/CoachTalents.h"

#include "emulator/Match.h"

namespace emulator {

void enterStage(Talent&, Team&) {}  // TODO(P7)
void update(Talent&, Team&) {}      // TODO(P7)
void onGoal(Talent&, Team&) {}      // TODO(P7)

}  // namespace emulator
