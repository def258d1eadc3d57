#include "match/coregame/KeeperSave.h"

#include <algorithm>

#include "emulator/animations/ClipTable.h"
#include "emulator/libs/num.h"

namespace club::match {

using emulator::Vec2;

namespace {

constexpr double maxFlightFraction = 0.95;

// Turns the goalkeeper as little as possible from `facing`, so that the ball is exactly at his side. If the
// ball is straight ahead, he doesn't turn.
Vec2 sideOn(Vec2 facing, Vec2 toBall) {
  const Vec2 side = turnRight(emulator::norm(toBall));
  const double alignment = dot(side, facing);
  if (emulator::num::eq(alignment, 0)) return facing;
  return alignment > 0 ? side : -side;
}

}  // namespace

KeeperSave chooseSave(Vec2 keeper, const emulator::ShotPath& path, emulator::ShootResult outcome) {
  const Vec2 toShooter = emulator::norm(path.start - keeper);
  double flightFraction =
      calculateTimePercentAtSavePosition(path.start, path.control, path.target, keeper, toShooter);
  flightFraction = flightFraction > 0 ? std::min(flightFraction, maxFlightFraction) : maxFlightFraction;
  const emulator::BallPosition ball = predictBallPositionOnCertainTime(flightFraction, path);
  const Vec2 facing = sideOn(toShooter, ball.position - keeper);
  const auto action = chooseSaveAction(outcome, ball.position, ball.height, keeper, facing);
  return {&emulator::clipNamed(action.clip), facing, ball, flightFraction};
}

}  // namespace club::match
