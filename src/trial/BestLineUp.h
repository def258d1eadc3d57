// The line-up of a club that hasn't saved one
#pragma once

#include <functional>

#include "trial/TrialClub.h"

namespace club {

// The power of an athlete at the position in `role`
using AthletePower = std::function<double(const Value& athlete)>;
double powerInPosition(const Value& athlete);  // half the power if the athlete is out of position

// The strongest team with cards up to this quality
Value bestLineUp(const TrialClub& club, int maxQuality = 7,
                 const AthletePower& athletePower = powerInPosition);

}  // namespace club
