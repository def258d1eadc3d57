// Special events as the trial server keeps them.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// Whom a manager fields in a match: others have the line-up of every day. Whoever doesn't suit it is weakened.
struct Fielded {
  Value team;
  double power;
};
Fielded fieldedIn(const SampleAccount& club, const Value& matchId);

}  // namespace club
