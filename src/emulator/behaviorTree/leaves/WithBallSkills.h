// Leaves of the behaviour tree that play the seven skills of a ball carrier.
#pragma once

#include "emulator/behaviorTree/Tree.h"
#include "emulator/state/SkillId.h"

namespace emulator {

bool judgeWithBallSkillTask(Athlete& athlete);  // selects one, if any
void clearWithBallSkillTask(Athlete& athlete);

// The skill that the user chose for him, else the one that he selected.
SkillId playedSkill(const Athlete& athlete);
template <SkillId skill>
bool isPlayingSkill(Athlete& athlete) {
  return playedSkill(athlete) == skill;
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
