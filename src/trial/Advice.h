// What a manager reads after a match that he has lost.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// Two ways to do better that are open to his club, others each time, by their ids in `LoseGuide`
Value adviceFor(const SampleAccount& club);

}  // namespace club
