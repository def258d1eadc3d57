// A manager's team for a special event
#pragma once

#include "trial/TrialClub.h"

namespace club {

struct SpecialEventTeam {
  Value team;
  double power;
};
SpecialEventTeam specialEventTeamOf(const TrialClub& club, const Value& matchId);

}  // namespace club
