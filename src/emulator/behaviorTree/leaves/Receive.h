// Leaves of the behaviour tree for those who get the ball: running to it, and taking it.
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// ---- On the way ----
Result catchMoveToTask(Athlete& athlete, bool isRunning);
Result headingDuelTask(Athlete& athlete, bool isRunning);  // against who cuts out the pass

// ---- Skills when the ball arrives ----
void judgeHighQualityGkPassTask(Athlete& athlete);
void judgeCatenaccioTask(Athlete& athlete);
void addVolleyShootBuffTask(Athlete& athlete);
void addPowerfulHeaderBuffTask(Athlete& athlete);
void foxInTheBoxJudgeTask(Athlete& athlete);
void judgeCatchCrossLowTask(Athlete& athlete);

// ---- Taking the ball ----
void catchAndShootTask(Athlete& athlete);
void catchPassCatchTask(Athlete& athlete);  // passes it on at once
Result ballCatchTask(Athlete& athlete, bool isRunning);

}  // namespace emulator
