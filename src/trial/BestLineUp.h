// The line-up of a club that hasn't saved one
#pragma once

#include <functional>

#include "trial/TrialClub.h"

namespace club {

// Returns an athlete's power in the position `role`
using AthletePower = std::function<double(const Value& athlete)>;
double powerInPosition(const Value& athlete);  // half the power if this isn't one of the athlete's positions

// Returns the strongest line-up without cards above `maxQuality`
Value bestLineUp(const TrialClub& club, int maxQuality = 7,
                 const AthletePower& athletePower = powerInPosition);

}  // namespace club
