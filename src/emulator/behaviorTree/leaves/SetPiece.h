// Leaves of the behaviour tree that play set pieces. A match state has placed the taker, given him the ball,
// mostly queued his clip, and set his upcoming action.
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// ---- Conditions: true once, for the athlete whose upcoming action it is ----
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

// ---- Skills of the taker, and of the goalkeeper who faces him ----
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
void prepareShotTask(Athlete& athlete);  // of a penalty or a central direct free kick
void wingDirectFreeKickDecisionTask(Athlete& athlete);
void wingDirectFreeKickTask(Athlete& athlete);
void cornerKickDecisionTask(Athlete& athlete);
void cornerKickTask(Athlete& athlete);
void throwInTask(Athlete& athlete);
Result preKickOffTask(Athlete& athlete, bool isRunning);
void kickOffTask(Athlete& athlete);
Result kickOffPass2Task(Athlete& athlete, bool isRunning);

}  // namespace emulator
