#include "emulator/athlete/moving/AutoMotion.h"

#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double maxRotation = num::pi / 5;  // radians per frame
constexpr double cosMaxRotation = 0.8090169943749475;
constexpr Time restTurnDuration = 0.2_s, speedUpDuration = 0.4_s;

// ---- Turning ----

constexpr double turnFading = 0.95;
constexpr double speedFactorInTurn = 0.2;
constexpr double speedBeforeSlowingDown = 4;  // m/s, if the previous clip doesn't tell

void turn(Athlete& athlete, double angle) {
  athlete.bodyDirection = rotate(athlete.bodyDirection, angle);
  athlete.recentTurnAngle += angle;
}

void turnToward(Athlete& athlete, Vec2 direction) {
  const Vec2 body = athlete.bodyDirection;
  if (dot(body, direction) >= cosMaxRotation) {
    athlete.bodyDirection = direction;
    athlete.recentTurnAngle += cross(body, direction);  // the sine, which is close to a small angle
  } else if (direction != Vec2{}) {
    turn(athlete, num::lt(cross(body, direction), 0) ? -maxRotation : maxRotation);
  }
}

void rotateInTurnAnimation(Athlete& athlete, AutoMotion& motion, Time elapsed) {
  double angle = 0;
  if (elapsed <= restTurnDuration && num::ge(std::abs(motion.remainAngleDiff), 0.1)) {
    angle += motion.originalAngleDiff / restTurnDuration;
    motion.remainAngleDiff -= motion.originalAngleDiff / restTurnDuration;
  }
  if (elapsed <= turnTime) angle += motion.animationAngle / turnTime;
  if (angle != 0) turn(athlete, angle);
}

// ---- Steps ----

void step(Athlete& athlete, Vec2 direction, double distance) {
  athlete.position += direction * distance;
  athlete.lastMoveDirection = direction;
}

void moveInTurn(Athlete& athlete, double speed, Time elapsed) {
  if (elapsed > restTurnDuration) {
    step(athlete, norm(athlete.targetPosition - athlete.position), speed * TIME_STEP);
  } else if (athlete.lastMoveDirection) {
    step(athlete, *athlete.lastMoveDirection, speed * speedFactorInTurn * TIME_STEP);
  }
}

double speedBefore(const Athlete& athlete, double defaultSpeed) {
  const auto& last = athlete.clips.previous;
  return last && last->isAutoMotion ? last->speed : defaultSpeed;
}

void moveOn(Athlete& athlete, const QueuedClip& entry, Vec2 direction, double distance, Time elapsed) {
  const AutoMotion& motion = entry.motion;
  double speed = motion.speed;
  if (motion.moveType == MoveType::NonTurnAccelerate && elapsed < speedUpDuration) {
    speed = num::lerp(speedBefore(athlete, 0), speed, static_cast<double>(elapsed) / speedUpDuration);
  } else if (motion.moveType == MoveType::NonTurnDecelerate) {
    speed = num::lerp(speedBefore(athlete, speedBeforeSlowingDown), speed,
                      static_cast<double>(elapsed) / entry.time);
    direction = athlete.lastMoveDirection.value_or(direction);
  }
  step(athlete, direction, std::min(speed * TIME_STEP, distance));
}

// Runs to a circle that passes through the target, and then along it, to arrive in the wanted direction.
void playSmoothMotion(Athlete& athlete, const AutoMotion& motion) {
  const Vec2 toCenter = motion.circleCenter - athlete.position;
  const double sine = num::clamp(motion.radius / std::max(magnitude(toCenter), num::eps), -1, 1);
  const double cosine = std::sqrt(1 - sine * sine);
  const Vec2 tangent = vrotate(toCenter, {cosine, motion.isLeftSide ? -sine : sine});
  turnToward(athlete, norm(tangent));
  athlete.position += athlete.bodyDirection * (motion.speed * TIME_STEP);
}

}  // namespace

void advanceAutoMotion(Athlete& athlete, Time timeInClip) {
  QueuedClip& entry = athlete.clips.current;
  AutoMotion& motion = entry.motion;
  if (timeInClip >= entry.clip->totalFrame) return;
  athlete.recentTurnAngle *= turnFading;
  if (motion.isSmoothMotion) return playSmoothMotion(athlete, motion);
  if (isTurn(motion.moveType)) {
    rotateInTurnAnimation(athlete, motion, timeInClip);
    return moveInTurn(athlete, motion.speed, timeInClip);
  }

  const Vec2 toTarget = athlete.targetPosition - athlete.position;
  const double distance = magnitude(toTarget);
  const Vec2 direction = distance < num::eps ? Vec2{} : toTarget / distance;
  if (motion.moveType == MoveType::NonTurnForward) {
    turnToward(athlete, direction);
    return step(athlete, direction, std::min(motion.speed * TIME_STEP, distance));
  }
  if (athlete.towardDirection) turnToward(athlete, norm(*athlete.towardDirection));
  const auto& last = athlete.clips.previous;
  // After a turn, the athlete first slows down in his old direction.
  if (last && isTurn(last->moveType)) return moveInTurn(athlete, motion.speed, timeInClip);
  moveOn(athlete, entry, direction, distance, timeInClip);
}

}  // namespace emulator
