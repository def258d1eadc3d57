// The effect and the end of each buff, by its row in the skill table or by its coach talent.
#pragma once

#include "emulator/state/Buff.h"

namespace emulator {

struct Athlete;

// Computes the buff's strength once, so later changes of the caster don't matter.
Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& carrier);
void apply(const Buff& buff, const Athlete& carrier, EffectiveAbilities& abilities);
bool isOver(const Buff& buff, const Athlete& carrier);

}  // namespace emulator
