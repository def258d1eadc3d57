#include "emulator/pitch/Field.h"

#include "emulator/libs/selector.h"

namespace emulator::field {

constexpr Vec2 northWest{-halfWidth, halfLength}, northEast{halfWidth, halfLength};
constexpr Vec2 southWest{-halfWidth, -halfLength}, southEast{halfWidth, -halfLength};
constexpr Segment bounds[] = {
    {northWest, northEast}, {southWest, southEast}, {southWest, northWest}, {southEast, northEast}};

std::optional<Vec2> getIntersectPoint(Segment path, Vec2 reference) {
  Best<Vec2> nearest;
  for (const Segment& bound : bounds) {
    const auto crossing = intersectPoint(path, bound);
    if (!crossing.empty()) nearest.offer(crossing.front(), -sqrdist(crossing.front(), reference));
  }
  return nearest.chosen;
}

Vec2 getRandomThrowInReceiverPosition(Vec2 point, double minDistance, double maxDistance, Rng& rng) {
  const double distance = rng.real(minDistance, maxDistance);
  for (;;) {
    // Into the pitch, at least 30 degrees away from the touchline
    const double angle = rng.real(1.0 / 6 * num::pi, 5.0 / 6 * num::pi);
    const Vec2 spot = point + rotate({0, distance}, num::gt(point.x, 0) ? angle : -angle);
    if (isInside(spot)) return spot;
  }
}

}  // namespace emulator::field
