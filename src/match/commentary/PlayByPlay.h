// Finds comments for a run with the ball, a pass or a miss, depending on the position on the pitch. The
// results are occasions in the table `Commentary`.
#pragma once

#include <string>
#include <vector>

#include "match/commentary/PitchZone.h"

namespace club::commentary {

struct Run {
  PitchZone zone;
  Heading heading;
};
std::string runOccasion(const Run& run);  // "" if there is nothing to say

struct Played {
  PitchZone from, to;
  bool isHigh;
};
// Any of the returned occasions fits. If nothing special has happened, returns only `fallback`.
std::vector<std::string> passOccasions(const Played& pass, const std::string& fallback);

std::string describeMiss(playback::Vec3 end);  // such as "closeWide", for the lines of "missed.closeWide"

}  // namespace club::commentary
