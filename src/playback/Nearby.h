// Finds teammates and opponents near a footballer on screen.
#pragma once

#include "playback/Character.h"

namespace club::playback {

struct Neighbour {
  Slot slot;
  double sqrDistance = 100000;  // in square metres; the default exceeds all distances on the pitch
};

Slot findClosestOpponent(const Characters& characters, Slot slot, double radius);

struct ClosestTeammatesAhead {
  Neighbour left, right;
};
ClosestTeammatesAhead findClosestTeammateAhead(const Characters& characters, Slot slot);
Neighbour findClosestOpponentBehind(const Characters& characters, Slot slot);

}  // namespace club::playback
