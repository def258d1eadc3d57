#pragma once

#include "trial/TrialClub.h"

namespace club {

struct FieldedTeam {
  Value team;
  double power;
};
FieldedTeam fieldedTeam(const TrialClub& club, const Value& matchId);

}  // namespace club
