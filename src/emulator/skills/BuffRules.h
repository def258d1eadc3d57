// The effect and the end of each buff, as defined by the skill table or by the coach's talent
#pragma once

#include "emulator/state/Buff.h"

namespace emulator {

struct Athlete;

// Creates a buff. Its strength is computed only once, so later changes of the caster's abilities don't affect
// it.
Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& carrier);
void apply(const Buff& buff, const Athlete& carrier, EffectiveAbilities& abilities);
bool isOver(const Buff& buff, const Athlete& carrier);

}  // namespace emulator
