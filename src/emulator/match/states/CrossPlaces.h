// Places both teams for a cross from a corner kick or a free kick.
#pragma once

#include "emulator/state/Match.h"

namespace emulator {

// Returns the possible receivers.
FixedVec<selector::WeightedItem<Athlete*>, 4> placeAttackersForCross(Match& match, const Athlete& kicker,
                                                                     SkillId kickerSkill, Vec2 ball);

// Returns the defenders from the best interceptor to the worst, with the goalkeeper last.
FixedVec<Athlete*, teamSize> placeDefendersForCross(Match& match, Vec2 ball);

}  // namespace emulator
