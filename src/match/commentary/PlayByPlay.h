// What is worth telling of a run with the ball, a pass and a miss, by where on the pitch they happen: occasions
// of the table `Commentary`.
#pragma once

#include <string>
#include <vector>

#include "match/commentary/PitchZone.h"

namespace club::commentary {

struct Run {
  PitchZone zone;
  Heading heading;
};
std::string occasionOf(const Run& run);  // "" for none

struct Played {
  PitchZone from, to;
  bool isHigh;
};
// Any of them will do: `usual`, unless it's worth more.
std::vector<std::string> occasionsOf(const Played& pass, const std::string& fallback);

std::string describeMiss(playback::Vec3 end);  // "closeWide", for the lines of "missed.closeWide"

}  // namespace club::commentary
