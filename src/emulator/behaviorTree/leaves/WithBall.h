// Behaviour-tree leaves for the ball owner's dribbles, passes and shots
#pragma once

#include "emulator/behaviorTree/Tree.h"
#include "emulator/state/SkillId.h"

namespace emulator {

// ---- Dribble ----
void gamesmanshipJudgeTask(Athlete& athlete);
void rationalStealTask(Athlete& athlete);
void slidingTackleJudgeTask(Athlete& athlete);
void stealAndFoulJudgeTask(Athlete& athlete);
Result dribbleTask(Athlete& athlete, bool isRunning);

// ---- Pass ----
void selectPassAnimationTask(Athlete& athlete);
void judgeInterceptTask(Athlete& athlete);
void updateOutputPassActionStatusTask(Athlete& athlete);
void startHighPass(Athlete& athlete, SkillId skill);
Result passAnimationTask(Athlete& athlete, bool isRunning);

// ---- Shot ----
void calmShootJudgeTask(Athlete& athlete);
void selectNormalShootAnimationTask(Athlete& athlete);
Result shootTask(Athlete& athlete, bool isRunning);

Result waitForAnimationEnd(const Athlete& athlete);

}  // namespace emulator
