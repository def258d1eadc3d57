#include "match/coregame/KeeperSave.h"

#include <algorithm>

#include "emulator/animations/ClipTable.h"
#include "emulator/libs/num.h"

namespace club::match {

using emulator::Vec2;

namespace {

// A save must happen before the ball reaches the goal line. The simulator has a lower limit, 0.9, because its match
// continues after the save, so the ball must stay clearly in front of the line. A scripted shot ends with the save.
constexpr double maxPathShare = 0.95;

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
  double pathShare =
      calculateTimePercentAtSavePosition(path.start, path.control, path.target, keeper, toShooter);
  pathShare = pathShare > 0 ? std::min(pathShare, maxPathShare) : maxPathShare;
  const emulator::BallPosition ball = predictBallPositionAt(pathShare, path);
  const Vec2 facing = sideOn(toShooter, ball.position - keeper);
  const auto action = chooseSaveAction(outcome, ball.position, ball.height, keeper, facing);
  return {&emulator::clipNamed(action.clip), facing, ball, pathShare};
}

}  // namespace club::match
