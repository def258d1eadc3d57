// Who stands where when the ball is crossed into the penalty area, from a corner or from a free kick on the
// wing.
#pragma once

#include "emulator/state/Match.h"

namespace emulator {

// The most dangerous attackers get the best places; answers those at whom the cross may be aimed. A header is
// worth twice as much when the kicker masters the set piece.
SmallVec<selector::Weighted<Athlete*>, 4> placeCrossAttackers(Match& match, const Athlete& kicker,
                                                              SkillId kickerSkill, Vec2 ball);

// The best interceptors mark the best places. Answers all of them in that order, the goalkeeper last.
SmallVec<Athlete*, slotCount> placeCrossDefenders(Match& match, Vec2 ball);

}  // namespace emulator
