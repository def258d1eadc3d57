#include "match/demoMatch/ScriptedShot.h"

#include <algorithm>

#include "emulator/animations/ClipTable.h"

namespace club::demoMatch {

using namespace playback;
using emulator::Vec2;

namespace {

constexpr double step = 0.1;         // s, of a clip
constexpr double latestSave = 0.95;  // of the ball's way

emulator::ShootResult outcomeOf(ShootResult result) {
  switch (result) {
    case ShootResult::Goal: return emulator::ShootResult::goal;
    case ShootResult::Catched: return emulator::ShootResult::Catch;
    case ShootResult::Bounced: return emulator::ShootResult::saveBounce;
    case ShootResult::Miss: return emulator::ShootResult::shootWide;
  }
  return emulator::ShootResult::goal;
}

// Turned so that the ball comes past his side, the way that is nearer to where he looks.
Vec2 sideOn(Vec2 facing, Vec2 toBall) {
  const Vec2 side = turnRight(emulator::norm(toBall));
  const double nearness = dot(side, facing);
  if (emulator::num::eq(nearness, 0)) return facing;
  return nearness > 0 ? side : -side;
}

}  // namespace

emulator::ShotPath pathOf(const Shot& shot) {
  return {.start = groundPoint(shot.startPosition),
          .control = groundPoint(shot.controlPosition),
          .target = groundPoint(shot.targetPosition),
          .startHeight = shot.startPosition.y,
          .targetHeight = shot.targetPosition.y,
          .duration = shot.flyDuration};
}

ScriptedShot savedBy(Slot goalkeeper, Vec3 standing, Shot shot) {
  const emulator::ShotPath path = pathOf(shot);
  const Vec2 keeper = groundPoint(standing);
  const Vec2 toShooter = emulator::norm(path.start - keeper);
  double share = calculateTimePercentAtSavePosition(path.start, path.control, path.target, keeper, toShooter);
  share = share > 0 ? std::min(share, latestSave) : latestSave;
  const emulator::BallPoint met = predictBallPositionOnCertainTime(share, path);

  const Vec2 facing = sideOn(toShooter, met.position - keeper);
  const auto outcome = outcomeOf(shot.shootResult);
  const auto chosen = chooseSaveAction(outcome, met.position, met.height, keeper, facing);
  const emulator::Clip& clip = emulator::clipNamed(chosen.clip);
  const double touch = clip.firstTouch * step;
  const Vec2 fitting = met.position - vyrotate(clip.firstTouchBallPosition, facing);

  Vec2 start = keeper;
  const bool isTouched = shot.shootResult == ShootResult::Catched || shot.shootResult == ShootResult::Bounced;
  if (isTouched) {
    start = fitting;
    shot.flyDuration = touch / share;  // so that ball and hands arrive together
    shot.targetPosition.y = emulator::recalculateVerticalEndPoint(path.startHeight, path.targetHeight,
                                                                  met.height, touch, shot.flyDuration);
  } else if (shot.shootResult == ShootResult::Goal) {
    start = (keeper + fitting) / 2;
  }

  const Vec3 at = onPitch(met.position, met.height);
  const bool isParried = shot.shootResult == ShootResult::Bounced;
  ScriptedShot scripted{.shot = shot};
  scripted.save = Action{.slot = goalkeeper,
                         .type = ActionType::Save,
                         .start = {onPitch(start), yawToward(onPitch(facing))},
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
