// The club with which somebody begins to play.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// At level 0 he comes for the first time: he has no club yet, and founds it step by step.
TrialClub newClub(int level);
void resetFounding(const TrialClub& club);

void requireValidName(const Value& name);  // refuses one that neither clubs nor associations can have

}  // namespace club
