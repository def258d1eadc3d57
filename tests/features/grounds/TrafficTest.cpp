#include <gtest/gtest.h>

#include <cmath>

#include "features/grounds/Traffic.h"
#include "support/Client.h"

namespace club::grounds {
namespace {

TEST(Roads, CanBeDrivenInBothDirections) {
  EXPECT_EQ(junctions().size(), 26U);
  int deadEnds = 0;
  for (const Junction& junction : junctions()) {
    deadEnds += junction.isDeadEnd();
    for (const Heading way : junction.exits()) EXPECT_EQ(junction.next[way]->next[turned(way, 2)], &junction);
  }
  EXPECT_EQ(deadEnds, 5);
}

// Cars never jump, and never stay away for long.
TEST(Traffic, CarsMoveSmoothlyAndAreNeverAwayForMoreThanTenSeconds) {
  Client c;
  const auto traffic = c.open<Traffic>();
  const auto away = [](Vec2 at) { return at.x == 10000; };
  for (const auto& car : traffic->children()) {
    Vec2 last = car->position;
    double waited = 0, driven = 0;
    for (int frame = 0; frame < 200 * 32; ++frame) {
      c.frames();
      const Vec2 now = car->position;
      const double moved = std::hypot(now.x - last.x, now.y - last.y);
      if (!away(now) && !away(last) && frame > 0) EXPECT_LT(moved, 12) << now.x << ' ' << now.y;
      waited = away(now) ? waited + Client::frameTime : 0;
      driven += !away(now);
      EXPECT_LE(waited, 10.1);
      last = now;
    }
    EXPECT_GT(driven, 0);
  }
  c.host().runFrame(1000);  // as after a long sleep
}

}  // namespace
}  // namespace club::grounds
