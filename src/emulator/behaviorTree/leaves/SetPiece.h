// Behaviour-tree leaves for set pieces
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// ---- Conditions. Each is true for the athlete with this `upComingAction`, and then clears it ----
bool goalKickCondition(Athlete& athlete);
bool indirectFreeKickCondition(Athlete& athlete);
bool centerDirectFreeKickCondition(Athlete& athlete);
bool wingDirectFreeKickCondition(Athlete& athlete);
bool throwInCondition(Athlete& athlete);
bool preKickOffCondition(Athlete& athlete);
bool kickOffCondition(Athlete& athlete);
bool kickOffPass2Condition(Athlete& athlete);
bool cornerKickCondition(Athlete& athlete);
bool penaltyKickCondition(Athlete& athlete);

// ---- Skills of the taker and the opposing goalkeeper ----
void judgeFreeKickMasterSkillTask(Athlete& athlete);
void judgePenaltyKickMasterSkillTask(Athlete& athlete);
void judgeCornerKickMasterSkillTask(Athlete& athlete);
void judgePopeyeSkillTask(Athlete& athlete);
void judgePlaceKickTalentTask(Athlete& athlete);
void judgeOrganizeWallTask(Athlete& athlete);
void judgePenaltyKickKillerTask(Athlete& athlete);

// ---- The kicks ----
void goalKickTask(Athlete& athlete);
void indirectFreeKickTask(Athlete& athlete);
void shotDecisionTask(Athlete& athlete);
void wingDirectFreeKickDecisionTask(Athlete& athlete);
void wingDirectFreeKickTask(Athlete& athlete);
void cornerKickDecisionTask(Athlete& athlete);
void cornerKickTask(Athlete& athlete);
void throwInTask(Athlete& athlete);
Result preKickOffTask(Athlete& athlete, bool isRunning);
void kickOffTask(Athlete& athlete);
Result kickOffPass2Task(Athlete& athlete, bool isRunning);

}  // namespace emulator
