// Finds teammates and opponents near a footballer on screen.
#pragma once

#include <string_view>

#include "playback/Character.h"

namespace club::playback {

inline constexpr double noNeighbourSqrDistance = 100000;  // in square metres

struct Neighbour {
  Slot slot;
  double sqrDistance = noNeighbourSqrDistance;
};

Slot findClosestOpponent(const Characters& characters, Slot slot, double radius);

struct ClosestTeammatesAhead {
  Neighbour left, right;
};
ClosestTeammatesAhead findClosestTeammateAhead(const Characters& characters, Slot slot);
Neighbour findClosestOpponentBehind(const Characters& characters, Slot slot);

bool isRunningForward(std::string_view clip);
bool isRunningLeftward(std::string_view clip);
bool isRunningRightward(std::string_view clip);

inline bool isBallComingFromBehind(Vec3 facing, Vec3 passDirection) {
  return dot(facing, passDirection) >= 0;
}

}  // namespace club::playback
