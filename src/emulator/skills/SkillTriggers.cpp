#include "emulator/skills/SkillTriggers.h"

#include "emulator/Match.h"

namespace emulator {

SkillId judgeWithBallSkill(Athlete&) { return {}; }              // TODO(P7)
bool isPuntKickTriggered(Athlete&) { return {}; }                // TODO(P7)
void judgeCorePlayMaker(Athlete&) {}                             // TODO(P7)
void judgeKnifeGuard(Athlete&) {}                                // TODO(P7)
void judgePoacher(Athlete&) {}                                   // TODO(P7)
void judgeRationalSteal(Athlete&) {}                             // TODO(P7)
void judgeRationalIntercept(Athlete&) {}                         // TODO(P7)
bool castWithBuff(Athlete&, SkillId) { return {}; }              // TODO(P7)
void judgeSelfConfidence(Athlete&) {}                            // TODO(P7)
void judgePatronSaint(Athlete&) {}                               // TODO(P7)
void judgeDesperateFight(Athlete&) {}                            // TODO(P7)
void judgeToughGetGoing(Athlete&) {}                             // TODO(P7)
void judgeFrustrationDebuff(Athlete&) {}                         // TODO(P7)
void judgeLeaderMaster(Athlete&) {}                              // TODO(P7)
void judgeLaggerMaster(Athlete&) {}                              // TODO(P7)
void judgeDefendTactics(Athlete&) {}                             // TODO(P7)
void judgeSoulFluctuationOnGoal(Athlete&) {}                     // TODO(P7)
void judgeSoulFluctuationOnShootMiss(Athlete&) {}                // TODO(P7)
void judgeSpurWithLongAccumulationWithFirstGoal(Athlete&) {}     // TODO(P7)
void judgeSpurWithLongAccumulationWithoutFirstGoal(Athlete&) {}  // TODO(P7)
void judgeTopAssister(Athlete&) {}                               // TODO(P7)
void judgeBattery(Athlete&) {}                                   // TODO(P7)
void judgeEmotional(Athlete&, const Skill&) {}                   // TODO(P7)

}  // namespace emulator
