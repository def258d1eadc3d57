// Skills of the coach: they answer kick-offs, goals and the clock with buffs for everybody on the pitch.
#pragma once

#include "emulator/skills/Talent.h"

namespace emulator {

struct Team;

void enterStage(Talent& talent, Team& team);
void update(Talent& talent, Team& team);
void onGoal(Talent& talent, Team& team);

}  // namespace emulator
