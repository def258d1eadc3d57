// Picks rows of the table `Commentary` to suit a run with the ball, a pass or a miss.
#pragma once

#include <string>
#include <vector>

#include "match/commentary/PitchZone.h"

namespace club::commentary {

struct Run {
  PitchZone zone;
  Heading heading;
};
std::string dribbleCue(const Run& run);

struct PlayedPass {
  PitchZone from, to;
  bool isHigh;
};
std::vector<std::string> passCues(const PlayedPass& pass, const std::string& fallback);

// Returns how the shot missed, such as "closeWide". This is part of an occasion's name: "missed.closeWide".
std::string missCueSuffix(playback::Vec3 end);

}  // namespace club::commentary
