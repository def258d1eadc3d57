// The club with which somebody begins to play.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// At level 0 he comes for the first time: he has no club yet, and founds it step by step.
SampleAccount newClub(int level);
void leaveUnfounded(const SampleAccount& club);

void expectName(const Value& name);  // refuses one that neither clubs nor associations can have

}  // namespace club
