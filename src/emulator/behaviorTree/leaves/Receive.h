// Behaviour-tree leaves for the receiver of a pass
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// ---- Before the ball arrives ----
Result catchMoveToTask(Athlete& athlete, bool isRunning);
Result headingDuelTask(Athlete& athlete, bool isRunning);

// ---- Skills when the ball arrives ----
void judgeHighQualityGkPassTask(Athlete& athlete);
void judgeCatenaccioTask(Athlete& athlete);
void addVolleyShootBuffTask(Athlete& athlete);
void addPowerfulHeaderBuffTask(Athlete& athlete);
void foxInTheBoxJudgeTask(Athlete& athlete);
void judgeCatchCrossLowTask(Athlete& athlete);

// ---- Taking the ball ----
void catchAndShootTask(Athlete& athlete);
void catchPassCatchTask(Athlete& athlete);  // one-touch pass
Result ballCatchTask(Athlete& athlete, bool isRunning);

}  // namespace emulator
