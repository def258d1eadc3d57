#include "emulator/TeamSkills.h"

#include "emulator/Match.h"

namespace emulator {

void update(Team&) {}                                         // TODO(P7)
void clearOutput(Team&) {}                                    // TODO(P7)
void enterStage(Team&) {}                                     // TODO(P7)
void onGoal(Team&) {}                                         // TODO(P7)
void onEnterAttack(Team&) {}                                  // TODO(P7)
void onEnterDefend(Team&) {}                                  // TODO(P7)
void judgePenaltyBoxSignalFireTurret(Team&) {}                // TODO(P7)
void judgeAfterLosePointSkills(Team&) {}                      // TODO(P7)
void judgeAfterGoalSkills(Team&) {}                           // TODO(P7)
void judgeSpurWithLongAccumulationWithoutFirstGoal(Team&) {}  // TODO(P7)
void judgeSpurWithLongAccumulationWithFirstGoal(Team&) {}     // TODO(P7)
void judgeDefendTacticsSkill(Team&) {}                        // TODO(P7)
void checkTeamLeaderBuffs(Team&) {}                           // TODO(P7)
void castCoachSkill(Team&, TalentId) {}                       // TODO(P7)
int getTeamSkillFactor(const Team&, SkillId) { return {}; }   // TODO(P7)
void clearTeamManualOperate(Team&) {}                         // TODO(P7)
int getPossession(const Team&) { return {}; }                 // TODO(P7)
int getPassing(const Team&) { return {}; }                    // TODO(P7)
void initTeamPenaltyShootOutResultsQueue(Team&) {}            // TODO(P7)
void updateTeamPenaltyShootOutResultsQueue(Team&) {}          // TODO(P7)

}  // namespace emulator
