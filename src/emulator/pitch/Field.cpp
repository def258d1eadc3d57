#include "emulator/pitch/Field.h"

#include "emulator/libs/selector.h"

namespace emulator::field {

constexpr Vec2 northWest{-halfWidth, halfLength}, northEast{halfWidth, halfLength};
constexpr Vec2 southWest{-halfWidth, -halfLength}, southEast{halfWidth, -halfLength};
constexpr Segment bounds[] = {
    {northWest, northEast}, {southWest, southEast}, {southWest, northWest}, {southEast, northEast}};

struct Zone {
  Interval across, deep;
};

// The zones in front of the attacked goal, from the left wing to the right wing
constexpr Zone zones[] = {
    {{-32, -20}, {30, 50}}, {{-20, -9}, {45, 50}}, {{-20, -9}, {37.5, 45}}, {{-20, -9}, {30, 37.5}},
    {{-9, 9}, {45, 50}},    {{-9, 9}, {37.5, 45}}, {{-9, 9}, {30, 37.5}},   {{9, 20}, {45, 50}},
    {{9, 20}, {37.5, 45}},  {{9, 20}, {30, 37.5}}, {{20, 32}, {30, 50}},
};

std::optional<Vec2> getIntersectPoint(Segment path, Vec2 reference) {
  Best<Vec2> nearest;
  for (const Segment& bound : bounds) {
    const auto crossing = intersectPoint(path, bound);
    if (!crossing.empty()) nearest.offer(crossing.front(), -sqrdist(crossing.front(), reference));
  }
  return nearest.chosen;
}

Vec2 getRandomThrowInCoordinateAthletePosition(Vec2 point, double minDistance, double maxDistance, Rng& rng) {
  const double distance = rng.real(minDistance, maxDistance);
  for (;;) {
    const double angle = rng.real(1.0 / 6 * num::pi, 5.0 / 6 * num::pi);
    const Vec2 spot = point + rotate({0, distance}, num::gt(point.x, 0) ? angle : -angle);
    if (isInside(spot)) return spot;
  }
}

int getAreaId(Vec2 p, int sign) {
  const Vec2 relative = p * -sign;
  int id = 0;
  for (const Zone& zone : zones) {
    ++id;
    if (zone.across.contains(relative.x) && zone.deep.contains(relative.y)) return id;
  }
  return 0;
}

}  // namespace emulator::field
