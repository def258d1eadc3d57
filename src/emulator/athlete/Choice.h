// Selects the ball owner's best action: a dribble, a pass or a shot (DPS).
#pragma once

#include <optional>
#include <variant>

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

void DPSChoose(Athlete& athlete);
void DPSAdjust(Athlete& athlete);

SmallVec<Candidate<ChosenAction>, 7> getNHighestScoreActionAndScore(const Athlete& athlete, int n);

double calcAttackDistance(const Athlete& athlete, Vec2 point, std::optional<Vec2> reference = {});  // m

}  // namespace emulator
