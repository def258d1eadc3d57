// The area that an athlete covers
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Field.h"

namespace emulator {

struct Area {
  // In these formulas, +y points to the team's own goal, and +x to its left wing.
  struct CenterXFormula {
    double slope, offset, curve = 0;
    constexpr double at(Vec2 ball) const { return curve * (ball.x * ball.x) + slope * ball.x + offset; }
  };
  struct CenterYFormula {
    // `offset2` and `slope2` are added separately, because rounding affects the results of matches.
    double slope, offset = 0, sideways = 0, offset2 = 0, slope2 = 0;
    constexpr double at(Vec2 ball) const {
      return slope * ball.y + offset + sideways * ball.x + offset2 + slope2 * ball.y;
    }
  };
  struct XLimits {
    double min, max;
  };
  struct YLimits {
    double min, max;
    double slope = 0;
    constexpr double maxAt(Vec2 ball) const { return slope * ball.y + max; }
  };

  CenterXFormula centerX;
  CenterYFormula centerY;
  XLimits xLimits;
  YLimits yLimits;
  Vec2 size{field::width, field::length};

  // `ball` and the result are in pitch coordinates.
  constexpr Vec2 center(Vec2 ball, int sign) const {
    const Vec2 ballInTeamCoordinates = ball * sign;
    return Vec2{num::clamp(centerX.at(ballInTeamCoordinates), xLimits.min, xLimits.max),
                num::clamp(centerY.at(ballInTeamCoordinates), yLimits.min,
                           yLimits.maxAt(ballInTeamCoordinates))} *
           sign;
  }
};

}  // namespace emulator
