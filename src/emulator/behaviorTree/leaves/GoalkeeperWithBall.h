#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

void judgeSoulFluctuationTask(Athlete& athlete);
void puntKickTask(Athlete& athlete);  // also used for goal kicks and free kicks
Result gkStayWithBallTask(Athlete& athlete, bool isRunning);
void postSavePassTask(Athlete& athlete);

}  // namespace emulator
