// The position and direction of an athlete, as seen by his team: forward means towards the opponent's goal.
#pragma once

#include "playback/Ground.h"

namespace club::commentary {

struct PitchZone {
  enum class Across { Left, Middle, Right } across;
  enum class Depth { Back, Middle, Forward } depth;
  bool isAttackingHalf;  // more than a metre beyond the halfway line
  bool isInTheirBox;
  bool isWide;  // near a touchline
};

// `None` means exactly between two directions.
enum class Heading { None, Attack, AttackLeft, AttackRight, Retreat };

PitchZone zoneOf(playback::Vec3 point, bool defendsNorth);
Heading headingOf(double yaw, bool defendsNorth);

}  // namespace club::commentary
