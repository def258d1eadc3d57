// Who stands near an athlete, and which way he is running.
#pragma once

#include <string_view>

#include "playback/Character.h"

namespace club::playback {

inline constexpr double outOfSight = 100000;  // m^2

struct Neighbour {
  Slot slot;  // nobody if there is none
  double sqrDistance = outOfSight;
};

Slot nearestRival(const Characters& characters, Slot slot, double radius);  // of two as near the lower slot

struct TeammatesAhead {
  Neighbour left, right;  // one straight ahead stands on the left
};
TeammatesAhead findClosestTeammateAhead(const Characters& characters, Slot slot);
Neighbour findClosestRivalBehind(const Characters& characters, Slot slot);  // or exactly beside him

// A clip that shows a run straight on, or to one side.
bool isRunningForward(std::string_view clip);
bool isRunningLeftward(std::string_view clip);
bool isRunningRightward(std::string_view clip);

// The ball flies the way that he faces.
inline bool isBallComingFromBehind(Vec3 facing, Vec3 passDirection) {
  return dot(facing, passDirection) >= 0;
}

}  // namespace club::playback
