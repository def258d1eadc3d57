// Special events as the trial server keeps them.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// The line-up that a manager fields in a match, and its power there.
struct FieldedTeam {
  Value team;
  double power;
};
FieldedTeam fieldedTeam(const TrialClub& club, const Value& matchId);

}  // namespace club
