#include "match/commentary/PitchZone.h"

namespace club::commentary {
namespace {

constexpr double pitchWidth = 2 * playback::touchlineX, pitchLength = 2 * playback::goalLineZ;
// The commentators call this area the box, although the real one lies 5 m nearer to the goal line.
constexpr double boxStartZ = 33.5, boxEndZ = 50, boxHalfWidth = 20;

template <class Zone>
Zone zoneOf(double value, double limit, Zone low, Zone middle, Zone high) {
  return value > limit ? high : value < -limit ? low : middle;
}

}  // namespace

PitchZone pitchZoneAt(playback::Vec3 point, bool defendsNorth) {
  using enum PitchZone::Side;
  const auto [x, y, z] = defendsNorth ? -point : point;
  return {.across = zoneOf(x, pitchWidth / 4, Left, Middle, Right),
          .depth = zoneOf(z, pitchLength / 5, PitchZone::Depth::Back, PitchZone::Depth::Middle,
                          PitchZone::Depth::Forward),
          .isInAttackingHalf = z > 1,
          .isInOpponentBox = z > boxStartZ && z < boxEndZ && std::abs(x) < boxHalfWidth,
          .isNearTouchline = std::abs(x) > pitchWidth / 2.5};
}

Heading headingFromYaw(double yaw, bool defendsNorth) {
  const double relativeYaw = std::fmod(yaw + (defendsNorth ? 180 : 0) + 720, 360);
  if (relativeYaw < 45 || relativeYaw > 315) return Heading::Attack;
  if (relativeYaw > 45 && relativeYaw < 135) return Heading::AttackRight;
  if (relativeYaw > 135 && relativeYaw < 225) return Heading::Retreat;
  if (relativeYaw > 225 && relativeYaw < 315) return Heading::AttackLeft;
  return Heading::None;  // exactly between two headings
}

}  // namespace club::commentary
