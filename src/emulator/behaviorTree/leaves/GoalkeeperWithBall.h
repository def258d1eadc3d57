// Leaves of the behaviour tree for a goalkeeper who has saved the ball and plays it on.
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

void judgeSoulFluctuationTask(Athlete& athlete);  // the shot has failed: skills of both sides answer
void puntKickTask(Athlete& athlete);              // at goal kicks and free kicks, too
Result gkStayWithBallTask(Athlete& athlete, bool isRunning);
void postSavePassTask(Athlete& athlete);

}  // namespace emulator
