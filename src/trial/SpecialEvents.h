// The trial server's special events
#pragma once

#include "trial/TrialClub.h"

namespace club {

// The line-up of a manager for a match in an event, and its power in this match
struct FieldedTeam {
  Value team;
  double power;
};
FieldedTeam fieldedTeam(const TrialClub& club, const Value& matchId);

}  // namespace club
