// Where on the pitch somebody is and which way he runs, as his own side sees it: forward is toward the
// opponents' goal, left and right as he looks at it.
#pragma once

#include "playback/Ground.h"

namespace club::commentary {

struct PitchZone {
  enum class Across { Left, Middle, Right } across;
  enum class Depth { Back, Middle, Forward } depth;
  bool isAttackingHalf;  // past the halfway line by more than a metre
  bool isInTheirBox;
  bool isWide;  // near a touchline
};

enum class Heading { None, Attack, AttackLeft, AttackRight, Retreat };  // None exactly between two

PitchZone zoneOf(playback::Vec3 point, bool defendsNorth);
Heading headingOf(double yaw, bool defendsNorth);

}  // namespace club::commentary
