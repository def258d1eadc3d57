// Describes positions and directions on the pitch from a team's point of view.
#pragma once

#include "playback/Ground.h"

namespace club::commentary {

struct PitchZone {
  enum class Side { Left, Middle, Right } across;
  enum class Depth { Back, Middle, Forward } depth;
  bool isInAttackingHalf;
  bool isInOpponentBox;
  bool isNearTouchline;
};

enum class Heading { None, Attack, AttackLeft, AttackRight, Retreat };

PitchZone pitchZoneAt(playback::Vec3 point, bool defendsNorth);
Heading headingFromYaw(double yaw, bool defendsNorth);

}  // namespace club::commentary
