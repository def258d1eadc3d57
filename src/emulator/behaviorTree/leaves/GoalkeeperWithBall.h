// Behaviour-tree leaves for a goalkeeper who holds the ball
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

void judgeSoulFluctuationTask(Athlete& athlete);  // a failed shot can weaken the shooter
void puntKickTask(Athlete& athlete);              // also used for goal kicks and free kicks
Result gkStayWithBallTask(Athlete& athlete, bool isRunning);
void postSavePassTask(Athlete& athlete);

}  // namespace emulator
