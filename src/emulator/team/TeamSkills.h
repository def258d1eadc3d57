// A team's skills, coach talents and statistics during a match
#pragma once

#include "emulator/state/SkillId.h"

namespace emulator {

struct Team;

void update(Team& team);
void clearOutput(Team& team);

// ---- Events ----
void enterStage(Team& team);
void onGoal(Team& team);  // called for both teams

void onPossessionGained(Team& team);
void onPossessionLost(Team& team);

void judgePenaltyBoxSignalFireTurret(Team& attackingTeam);
void judgeAfterLosePointSkills(Team& team);
void judgeAfterGoalSkills(Team& team);
void judgeSpurWithLongAccumulationWithoutFirstGoal(Team& team);
void judgeSpurWithLongAccumulationWithFirstGoal(Team& team);
void judgeDefendTacticsSkill(Team& team);
void checkTeamLeaderBuffs(Team& team);

void castCoachSkill(Team& team, TalentId talent);  // reports that the talent fired
// Returns the number of athletes on the pitch who have the skill.
int getTeamSkillFactor(const Team& team, SkillId skill);

// ---- Manual control ----
void clearTeamManualOperate(Team& team);

// ---- Statistics, in percent ----
int getPossession(const Team& team);
int getPassing(const Team& team);

}  // namespace emulator
