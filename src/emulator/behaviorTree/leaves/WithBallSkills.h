// Behaviour-tree leaves for the seven skills of a ball owner
#pragma once

#include "emulator/behaviorTree/Tree.h"
#include "emulator/state/SkillId.h"

namespace emulator {

bool judgeWithBallSkillTask(Athlete& athlete);  // selects a skill; returns false if no skill fires
void clearWithBallSkillTask(Athlete& athlete);

// The user's choice takes priority over the athlete's.
SkillId selectedSkill(const Athlete& athlete);
template <SkillId skill>
bool hasSelectedSkill(Athlete& athlete) {
  return selectedSkill(athlete) == skill;
}

void heavyGunnerTask(Athlete& athlete);
void selectHeavyGunnerAnimationTask(Athlete& athlete);
bool throughBallTask(Athlete& athlete);
bool overHeadBallTask(Athlete& athlete);
Result crossLowTask(Athlete& athlete, bool isRunning);
void divingTask(Athlete& athlete);
bool calculateBreakThroughDPSTask(Athlete& athlete);
void breakThroughSuccessBuffAddingTask(Athlete& athlete);
void metronomeSkillTask(Athlete& athlete);

}  // namespace emulator
