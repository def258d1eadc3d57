// Skills that act on a whole side or fire on its events, the hooks of coach talents, a side's part in manual
// operation, and the figures of its statistics.
#pragma once

#include "emulator/state/SkillId.h"

namespace emulator {

struct Team;

void update(Team& team);  // start of a frame: talents, cool-down
void clearOutput(Team& team);

// ---- Events ----
void enterStage(Team& team);  // a period kicks off
void onGoal(Team& team);      // called for both sides; the one in possession scores

void onEnterAttack(Team& team);  // the skills that fire when the side wins the ball
void onEnterDefend(Team& team);  // and when it loses it

void judgePenaltyBoxSignalFireTurret(Team& attackingTeam);
void judgeAfterLosePointSkills(Team& team);
void judgeAfterGoalSkills(Team& team);
void judgeSpurWithLongAccumulationWithoutFirstGoal(Team& team);
void judgeSpurWithLongAccumulationWithFirstGoal(Team& team);
void judgeDefendTacticsSkill(Team& team);
void checkTeamLeaderBuffs(Team& team);

void castCoachSkill(Team& team, TalentId talent);
int getTeamSkillFactor(const Team& team, SkillId skill);  // athletes on the pitch who hold it

// ---- Manual operation ----
void clearTeamManualOperate(Team& team);  // ends the side's chain

// ---- Figures, in percent ----
int getPossession(const Team& team);
int getPassing(const Team& team);

// ---- Shoot-out results: the last five kicks ----
void initTeamPenaltyShootOutResultsQueue(Team& team);
void updateTeamPenaltyShootOutResultsQueue(Team& team);

}  // namespace emulator
