#pragma once

#include "core/Tables.h"
#include "trial/Chance.h"

namespace club {

// Skips random numbers until the next badge upgrade succeeds or fails as planned.
inline void planMedalUpgrade(const TrialClub& club, const Value& medal, bool succeeds) {
  const double probability = tables().row("Medal", medal["medalId"])["medalAdvancedProbability"].num() / 1000;
  while (randomlyHappens(club, probability) != succeeds) {
  }
  club.modeState("chance").add("drawn", -1);  // repeats the last random number
}

}  // namespace club
