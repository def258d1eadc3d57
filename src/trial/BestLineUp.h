#pragma once

#include <functional>

#include "trial/TrialClub.h"

namespace club {

// Returns an athlete's power in the position `athlete["role"]`
using AthletePower = std::function<double(const Value& athlete)>;
double powerInPosition(const Value& athlete);

Value bestLineUp(const TrialClub& club, int maxQuality = 7,
                 const AthletePower& athletePower = powerInPosition);

}  // namespace club
