// Behaviour-tree leaves for the ball owner's skills, such as through balls and crosses
#pragma once

#include "emulator/behaviorTree/Tree.h"
#include "emulator/state/SkillId.h"

namespace emulator {

bool judgeWithBallSkillTask(Athlete& athlete);
void clearWithBallSkillTask(Athlete& athlete);

SkillId selectedSkill(const Athlete& athlete);
template <SkillId skill>
bool isSelectedSkill(Athlete& athlete) {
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
