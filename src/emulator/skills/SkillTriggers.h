// The skills that an athlete judges for himself. Each fires only when it is available; the order of draws is
// part of a match's result.
#pragma once

#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct Skill;

// The skill with which the ball carrier plays on, or None. Prepares its action. One draw at least.
SkillId judgeWithBallSkill(Athlete& athlete);
bool isPuntKickTriggered(Athlete& goalkeeper);  // has made the punt the chosen pass

// The skill, when it is available and its chance comes up; else null. One draw, if it is available.
const Skill* drawSkill(Athlete& athlete, SkillId skill);

// While passes and duels are judged
void judgeCorePlayMaker(Athlete& passer);
void judgeKnifeGuard(Athlete& receiver);
void judgePoacher(Athlete& athlete);
void judgeRationalSteal(Athlete& athlete);
void judgeRationalIntercept(Athlete& athlete);

// Casts the skill and adds its buff to him when it is available; no draw. Answers whether it fired.
bool castWithBuff(Athlete& athlete, SkillId skill);

// On events
void judgeSelfConfidence(Athlete& athlete);
void judgePatronSaint(Athlete& athlete);
void judgeDesperateFight(Athlete& athlete);
void judgeToughGetGoing(Athlete& athlete);
void judgeFrustrationDebuff(Athlete& athlete);
void judgeLeaderMaster(Athlete& athlete);
void judgeLaggerMaster(Athlete& athlete);
void judgeDefendTactics(Athlete& athlete);
void judgeSoulFluctuationOnGoal(Athlete& athlete);
void judgeSoulFluctuationOnShootMiss(Athlete& athlete);
void judgeSpurWithLongAccumulationWithFirstGoal(Athlete& athlete);
void judgeSpurWithLongAccumulationWithoutFirstGoal(Athlete& athlete);
void judgeTopAssister(Athlete& athlete);
void judgeBattery(Athlete& athlete);
void judgeEmotional(Athlete& athlete, const Skill& trigger);

}  // namespace emulator
