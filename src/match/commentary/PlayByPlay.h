// Chooses the comments on dribbles, passes and missed shots.
#pragma once

#include <string>
#include <vector>

#include "match/commentary/PitchZone.h"

namespace club::commentary {

struct Run {
  PitchZone zone;
  Heading heading;
};
std::string dribbleOccasion(const Run& run);

struct PlayedPass {
  PitchZone from, to;
  bool isHigh;
};
std::vector<std::string> passOccasions(const PlayedPass& pass, const std::string& fallback);

// Returns where a shot missed the goal, such as "closeWide".
std::string missKind(playback::Vec3 end);

}  // namespace club::commentary
