// Special events as the trial server keeps them.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Whom a manager fields in a match: others have the line-up of every day. Whoever doesn't suit it is weakened.
struct FieldedTeam {
  Value team;
  double power;
};
FieldedTeam fieldedTeam(const TrialClub& club, const Value& matchId);

}  // namespace club
