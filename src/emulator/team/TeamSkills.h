// Skills that affect a whole side or react to its events, the events of coach talents, manual control of a
// side, and its statistics.
#pragma once

#include "emulator/state/SkillId.h"

namespace emulator {

struct Team;

void update(Team& team);  // talents and cool-down at the start of a frame
void clearOutput(Team& team);

// ---- Events ----
void enterStage(Team& team);  // a period starts
void onGoal(Team& team);      // called for both sides; the side in possession has scored

void onEnterAttack(Team& team);  // skills that can fire when the side wins the ball
void onEnterDefend(Team& team);  // skills that can fire when the side loses the ball

void judgePenaltyBoxSignalFireTurret(Team& attackingTeam);
void judgeAfterLosePointSkills(Team& team);
void judgeAfterGoalSkills(Team& team);
void judgeSpurWithLongAccumulationWithoutFirstGoal(Team& team);
void judgeSpurWithLongAccumulationWithFirstGoal(Team& team);
void judgeDefendTacticsSkill(Team& team);
void checkTeamLeaderBuffs(Team& team);

void castCoachSkill(Team& team, TalentId talent);
// Number of athletes on the pitch who have the skill
int getTeamSkillFactor(const Team& team, SkillId skill);

// ---- Manual control ----
void clearTeamManualOperate(Team& team);  // ends the side's series of manual operations

// ---- Statistics, in percent ----
int getPossession(const Team& team);
int getPassing(const Team& team);

// ---- Shoot-out results: the last five kicks ----
void initTeamPenaltyShootOutResultsQueue(Team& team);
void updateTeamPenaltyShootOutResultsQueue(Team& team);

}  // namespace emulator
