// Decides when an athlete's skills fire.
#pragma once

#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct Skill;

// Selects a skill that the athlete with the ball can use now, or None.
SkillId judgeWithBallSkill(Athlete& athlete);
bool isPuntKickTriggered(Athlete& goalkeeper);  // also selects the pass

const Skill* rollForSkill(Athlete& athlete, SkillId skill);

void enterField(Athlete& athlete);  // fires the skills that take effect when an athlete comes on

// ---- Passes and duels ----

void judgeCorePlayMaker(Athlete& passer);
void judgeKnifeGuard(Athlete& receiver);
void judgePoacher(Athlete& athlete);
void judgeRationalSteal(Athlete& athlete);
void judgeRationalIntercept(Athlete& athlete);

// ---- Events ----

// Fires the skill if it is available, without a random draw.
void tryCastWithBuff(Athlete& athlete, SkillId skill);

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
