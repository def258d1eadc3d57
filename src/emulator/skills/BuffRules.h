// The effect and the end of each kind of buff
#pragma once

#include "emulator/state/Buff.h"

namespace emulator {

struct Athlete;

// Later changes to the caster's abilities don't affect the buff. Doesn't set `Buff::caster`.
Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& target);
void apply(const Buff& buff, const Athlete& target, EffectiveAbilities& abilities);
bool isOver(const Buff& buff, const Athlete& target);

}  // namespace emulator
