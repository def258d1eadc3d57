// Decides when an athlete's own skills fire. Only available skills can fire. The order of random draws is
// part of a match's result.
#pragma once

#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct Skill;

// Selects the skill that the ball carrier uses, or None, and prepares its action. Draws at least one random
// number.
SkillId judgeWithBallSkill(Athlete& athlete);
bool isPuntKickTriggered(Athlete& goalkeeper);  // also makes the punt the chosen pass

// Returns the skill if it is available and fires by chance, or else null. Draws one random number if the
// skill is available.
const Skill* drawSkill(Athlete& athlete, SkillId skill);

// While passes and duels are judged
void judgeCorePlayMaker(Athlete& passer);
void judgeKnifeGuard(Athlete& receiver);
void judgePoacher(Athlete& athlete);
void judgeRationalSteal(Athlete& athlete);
void judgeRationalIntercept(Athlete& athlete);

// Casts the skill and gives the athlete its buff, if the skill is available. Returns whether the skill fired.
// Draws no random number.
bool castWithBuff(Athlete& athlete, SkillId skill);

// Events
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
