// What a buff does and when it ends, by its row in the table of skills or by its coach talent.
#pragma once

#include "emulator/state/Buff.h"

namespace emulator {

struct Athlete;

// Its strength is settled here, for good.
Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& carrier);
void apply(const Buff& buff, const Athlete& carrier, EffectiveAbilities& abilities);
bool isOver(const Buff& buff, const Athlete& carrier);

}  // namespace emulator
