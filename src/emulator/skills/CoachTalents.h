// Skills of the coach: they answer kick-offs, goals and the clock with buffs for everybody on the pitch.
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

// ---- Its buff ----
const Talent* talentOf(const Team& team, TalentId id);
void applyTalent(const Talent& talent, Abilities& abilities);
bool isTalentBuffOver(const Talent& talent, const Athlete& carrier, Time remainingTime);

}  // namespace emulator
