// Talents of the coach, which change the abilities of the whole team
#pragma once

#include "emulator/state/Abilities.h"
#include "emulator/state/Talent.h"

namespace emulator {

struct Athlete;
struct Team;

Talent makeTalent(TalentId id);

void enterStage(Talent& talent, Team& team);
void update(Talent& talent, Team& team);
void onGoal(Talent& talent, Team& team);

// ---- The buff of a talent ----
const Talent* findTeamTalent(const Team& team, TalentId id);
void applyTalent(const Talent& talent, Abilities& abilities);
bool isTalentBuffOver(const Talent& talent, const Athlete& target, Time remainingTime);

}  // namespace emulator
