// Behaviour-tree leaves for a goalkeeper who holds the ball
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

void judgeSoulFluctuationTask(Athlete& athlete);
void puntKickTask(Athlete& athlete);
Result gkStayWithBallTask(Athlete& athlete, bool isRunning);
void postSavePassTask(Athlete& athlete);

}  // namespace emulator
