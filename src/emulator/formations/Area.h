// How the part of the pitch that an athlete keeps to follows the ball. Everything here is told in the side's
// own-goal frame: +y toward the goal it defends, +x to its left as it faces the other one.
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Field.h"

namespace emulator {

// The sums are taken in the order written, term by term: a shorter form would differ in the last bits, and so
// would the match.
struct Area {
  struct Across {
    double slope, offset, curve = 0;
    constexpr double at(Vec2 ball) const { return curve * (ball.x * ball.x) + slope * ball.x + offset; }
  };
  struct Along {
    double slope, offset = 0, sideways = 0, offset2 = 0, slope2 = 0;
    constexpr double at(Vec2 ball) const {
      return slope * ball.y + offset + sideways * ball.x + offset2 + slope2 * ball.y;
    }
  };
  struct AcrossLimits {
    double min, max;
  };
  struct AlongLimits {
    double min, max;
    double slope = 0;  // the upper limit follows the ball by so much
    constexpr double maxAt(Vec2 ball) const { return slope * ball.y + max; }
  };

  Across centerX;
  Along centerY;
  AcrossLimits limitX;
  AlongLimits limitY;
  Vec2 size{field::width, field::length};  // of the box around the centre: across the pitch and along it

  // Where the athlete is at home with the ball there. Both points are pitch positions; the sign is his
  // side's.
  constexpr Vec2 center(Vec2 ball, int sign) const {
    const Vec2 seen = ball * sign;
    return Vec2{num::clamp(centerX.at(seen), limitX.min, limitX.max),
                num::clamp(centerY.at(seen), limitY.min, limitY.maxAt(seen))} *
           sign;
  }
};

}  // namespace emulator
