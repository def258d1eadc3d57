// Chooses the strongest line-up from a club's cards.
#pragma once

#include <functional>

#include "trial/TrialClub.h"

namespace club {

// Returns an athlete's power in the position `athlete["role"]`
using AthletePower = std::function<double(const Value& athlete)>;
double powerInPosition(const Value& athlete);

Value bestLineUp(const TrialClub& club, const AthletePower& athletePower = powerInPosition,
                 int maxQuality = 7);

}  // namespace club
