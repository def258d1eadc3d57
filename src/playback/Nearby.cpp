#include "playback/Nearby.h"

namespace club::playback {
namespace {

template <class IsCandidate>
Neighbour nearest(const Characters& characters, Slot slot, IsCandidate isCandidate) {
  Neighbour best;
  const Vec3 from = characters[slot].pose.position;
  for (const Slot candidate : athleteSlots) {
    const Vec3 offset = flat(characters[candidate].pose.position - from);
    if (candidate != slot && dot(offset, offset) < best.sqrDistance && isCandidate(candidate, offset))
      best = {candidate, dot(offset, offset)};
  }
  return best;
}

}  // namespace

Slot findClosestOpponent(const Characters& characters, Slot slot, double radius) {
  const Neighbour opponent =
      nearest(characters, slot, [&](Slot candidate, Vec3) { return areOpponents(slot, candidate); });
  return opponent.sqrDistance <= radius * radius ? opponent.slot : Slot{};
}

ClosestTeammatesAhead findClosestTeammateAhead(const Characters& characters, Slot slot) {
  const Vec3 facing = forward(characters[slot].pose.yaw);
  const auto nearestAhead = [&](bool isRight) {
    return nearest(characters, slot, [&](Slot candidate, Vec3 offset) {
      return !areOpponents(slot, candidate) && dot(facing, offset) >= 0 &&
             (cross(facing, offset).y > 0) == isRight;
    });
  };
  return {nearestAhead(false), nearestAhead(true)};
}

Neighbour findClosestOpponentBehind(const Characters& characters, Slot slot) {
  const Vec3 facing = forward(characters[slot].pose.yaw);
  return nearest(characters, slot, [&](Slot candidate, Vec3 offset) {
    return areOpponents(slot, candidate) && dot(facing, offset) <= 0;
  });
}

}  // namespace club::playback
