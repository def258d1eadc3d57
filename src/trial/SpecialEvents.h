// The trial server's special events
#pragma once

#include "trial/TrialClub.h"

namespace club {

// A manager's line-up for a match of an event, and its power in this match
struct FieldedTeam {
  Value team;
  double power;
};
FieldedTeam fieldedTeam(const TrialClub& club, const Value& matchId);

}  // namespace club
