#include "match/demoMatch/ScriptedShot.h"

#include "match/coregame/KeeperSave.h"

namespace club::demoMatch {

using namespace playback;
using emulator::Vec2;

namespace {

constexpr double step = 0.1;

emulator::ShootResult outcomeOf(ShootResult result) {
  switch (result) {
    case ShootResult::Goal: return emulator::ShootResult::goal;
    case ShootResult::Catched: return emulator::ShootResult::Catch;
    case ShootResult::Bounced: return emulator::ShootResult::saveBounce;
    case ShootResult::Miss: return emulator::ShootResult::shootWide;
  }
  return emulator::ShootResult::goal;
}

}  // namespace

emulator::ShotPath toShotPath(const Shot& shot) {
  return {.start = toVec2(shot.startPosition),
          .control = toVec2(shot.controlPosition),
          .target = toVec2(shot.targetPosition),
          .startHeight = shot.startPosition.y,
          .targetHeight = shot.targetPosition.y,
          .duration = shot.flyDuration};
}

ScriptedShot makeShotWithDive(Slot goalkeeper, Vec3 standing, Shot shot) {
  const emulator::ShotPath path = toShotPath(shot);
  const Vec2 keeper = toVec2(standing);
  const auto [chosen, facing, met, share] = match::chooseSave(keeper, path, outcomeOf(shot.shootResult));
  const emulator::Clip& clip = *chosen;
  const double touch = clip.firstTouch * step;
  const Vec2 fitting = met.position - vyrotate(clip.firstTouchBallPosition, facing);

  Vec2 start = keeper;
  const bool isTouched = shot.shootResult == ShootResult::Catched || shot.shootResult == ShootResult::Bounced;
  if (isTouched) {
    start = fitting;
    shot.flyDuration = touch / share;  // so that the ball and the hands arrive together
    shot.targetPosition.y = emulator::recalculateVerticalEndPoint(path.startHeight, path.targetHeight,
                                                                  met.height, touch, shot.flyDuration);
  } else if (shot.shootResult == ShootResult::Goal) {
    start = (keeper + fitting) / 2;
  }

  const Vec3 at = toVec3(met.position, met.height);
  const bool isParried = shot.shootResult == ShootResult::Bounced;
  ScriptedShot scripted{.shot = shot};
  scripted.save = Action{.slot = goalkeeper,
                         .type = ActionType::Save,
                         .start = {toVec3(start), yawToward(toVec3(facing))},
                         .clip = &clip,
                         .isWithBallAction = isParried,
                         .firstTouch = touch,
                         .lastTouch = clip.lastTouch * step,
                         .save = Save{.savePosition = at,
                                      .shootEndPosition = shot.targetPosition,
                                      .shootResult = shot.shootResult,
                                      .ikGoal = isParried ? clip.saveIK : 0}};
  if (isTouched)
    scripted.saved =
        BallTouch{.time = touch, .position = at, .kind = emulator::BallOutput::Save, .owner = goalkeeper};
  return scripted;
}

}  // namespace club::demoMatch
