#include "match/demoMatch/ScriptedShot.h"

#include "match/coregame/KeeperSave.h"

namespace club::demoMatch {

using namespace playback;
using emulator::Vec2;

emulator::ShotPath toShotPath(const Shot& shot) {
  return {.start = toVec2(shot.startPosition),
          .control = toVec2(shot.controlPosition),
          .target = toVec2(shot.targetPosition),
          .startHeight = shot.startPosition.y,
          .targetHeight = shot.targetPosition.y,
          .duration = shot.flyDuration};
}

ScriptedShot makeShotWithDive(Slot goalkeeper, Vec3 keeperPosition, Shot shot) {
  const emulator::ShotPath path = toShotPath(shot);
  const Vec2 keeper = toVec2(keeperPosition);
  const auto [clipPointer, facing, ball, pathShare] = match::chooseSave(keeper, path, shot.shootResult);
  const emulator::Clip& clip = *clipPointer;
  const double touchTime = clip.firstTouch * frameLength;
  const Vec2 reachingPosition = ball.position - vyrotate(clip.firstTouchBallPosition, facing);

  Vec2 start = keeper;
  const bool isTouched = shot.shootResult == ShootResult::Caught || shot.shootResult == ShootResult::Bounced;
  if (isTouched) {
    start = reachingPosition;
    shot.flyDuration = touchTime / pathShare;  // so that the goalkeeper reaches the ball in time
    shot.targetPosition.y = emulator::recalculateVerticalEndPoint(path.startHeight, path.targetHeight,
                                                                  ball.height, touchTime, shot.flyDuration);
  } else if (shot.shootResult == ShootResult::Goal) {
    start = (keeper + reachingPosition) / 2;
  }

  const Vec3 touchPoint = toVec3(ball.position, ball.height);
  const bool isParried = shot.shootResult == ShootResult::Bounced;
  ScriptedShot scripted{.shot = shot};
  scripted.save = Action{.slot = goalkeeper,
                         .type = ActionType::Save,
                         .start = {toVec3(start), yawToward(toVec3(facing))},
                         .clip = &clip,
                         .isWithBallAction = isParried,
                         .firstTouch = touchTime,
                         .lastTouch = clip.lastTouch * frameLength,
                         .save = Save{.savePosition = touchPoint,
                                      .shootEndPosition = shot.targetPosition,
                                      .shootResult = shot.shootResult,
                                      .ikGoal = isParried ? clip.saveIK : 0}};
  if (isTouched)
    scripted.keeperTouch = BallTouch{
        .time = touchTime, .position = touchPoint, .kind = emulator::BallOutput::Save, .owner = goalkeeper};
  return scripted;
}

}  // namespace club::demoMatch
