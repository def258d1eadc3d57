#include "emulator/behaviorTree/leaves/SetPiece.h"

#include "emulator/Match.h"

namespace emulator {

bool goalKickCondition(Athlete&) { return {}; }              // TODO(P6)
bool indirectFreeKickCondition(Athlete&) { return {}; }      // TODO(P6)
bool centerDirectFreeKickCondition(Athlete&) { return {}; }  // TODO(P6)
bool wingDirectFreeKickCondition(Athlete&) { return {}; }    // TODO(P6)
bool throwInCondition(Athlete&) { return {}; }               // TODO(P6)
bool preKickOffCondition(Athlete&) { return {}; }            // TODO(P6)
bool kickOffCondition(Athlete&) { return {}; }               // TODO(P6)
bool kickOffPass2Condition(Athlete&) { return {}; }          // TODO(P6)
bool cornerKickCondition(Athlete&) { return {}; }            // TODO(P6)
bool penaltyKickCondition(Athlete&) { return {}; }           // TODO(P6)
void judgeFreeKickMasterSkillTask(Athlete&) {}               // TODO(P6)
void judgePenaltyKickMasterSkillTask(Athlete&) {}            // TODO(P6)
void judgeCornerKickMasterSkillTask(Athlete&) {}             // TODO(P6)
void judgePopeyeSkillTask(Athlete&) {}                       // TODO(P6)
void judgePlaceKickTalentTask(Athlete&) {}                   // TODO(P6)
void judgeOrganizeWallTask(Athlete&) {}                      // TODO(P6)
void judgePenaltyKickKillerTask(Athlete&) {}                 // TODO(P6)
void judgeSoulFluctuationTask(Athlete&) {}                   // TODO(P6)
void goalKickTask(Athlete&) {}                               // TODO(P6)
void indirectFreeKickTask(Athlete&) {}                       // TODO(P6)
void prepareShotTask(Athlete&) {}                            // TODO(P6)
void wingDirectFreeKickDecisionTask(Athlete&) {}             // TODO(P6)
void wingDirectFreeKickTask(Athlete&) {}                     // TODO(P6)
void cornerKickDecisionTask(Athlete&) {}                     // TODO(P6)
void cornerKickTask(Athlete&) {}                             // TODO(P6)
void throwInTask(Athlete&) {}                                // TODO(P6)
Result preKickOffTask(Athlete&, bool) { return {}; }         // TODO(P6)
void kickOffTask(Athlete&) {}                                // TODO(P6)
Result kickOffPass2Task(Athlete&, bool) { return {}; }       // TODO(P6)
void puntKickTask(Athlete&) {}                               // TODO(P6)
Result gkStayWithBallTask(Athlete&, bool) { return {}; }     // TODO(P6)
void postSavePassTask(Athlete&) {}                           // TODO(P6)

}  // namespace emulator
