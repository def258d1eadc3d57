// Selects the best action for the athlete with the ball. DPS stands for dribble, pass, shoot.
#pragma once

#include <optional>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

void chooseDPS(Athlete& athlete);
void adjustDPS(Athlete& athlete);

FixedVec<Candidate<ChosenAction>, 7> getBestActions(const Athlete& athlete, int n);

// Returns how many metres `point` is from the goal that the athlete attacks. While he is far from this goal,
// only the distance along the pitch counts. Near it, `reference` can replace the goal's centre.
double calcAttackDistance(const Athlete& athlete, Vec2 point, std::optional<Vec2> reference = {});

}  // namespace emulator
