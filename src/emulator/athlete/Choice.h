// Selects the ball owner's best action: a dribble, a pass or a shot. Also provides the distances for all
// scores.
#pragma once

#include <optional>
#include <variant>

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

void DPSChoose(Athlete& athlete);  // selects the best dribble, pass or shot (DPS)
void DPSAdjust(Athlete& athlete);  // inserts a short dribble if necessary

// Returns up to n dribbles, passes and shots, best first.
SmallVec<Candidate<ChosenAction>, 7> getNHighestScoreActionAndScore(const Athlete& athlete, int n);

double calcAttackDistance(const Athlete& athlete, Vec2 point, std::optional<Vec2> reference = {});  // m

}  // namespace emulator
