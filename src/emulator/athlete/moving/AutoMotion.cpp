#include "emulator/athlete/moving/AutoMotion.h"

#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double fastestRotation = num::pi / 5;            // a frame
constexpr double cosFastestRotation = 0.8090169943749475;  // of it
constexpr Time payOwedTurn = 0.2_s, speedUp = 0.4_s;

struct Way {
  Vec2 full;
  double length;
};

// Toward the direction, as far as a body turns in one frame.
void turnToward(Athlete& athlete, Vec2 wanted, double length) {
  if (length < num::eps) return;
  Vec2& body = athlete.bodyDirection;
  if (dot(body, wanted) >= cosFastestRotation * length) {
    body = wanted / length;
  } else {
    body = rotate(body, num::lt(cross(body, wanted / length), 0) ? -fastestRotation : fastestRotation);
  }
}

void rotateInTurnAnimation(Athlete& athlete, AutoMotion& motion, Time elapsed) {
  double turn = 0;
  if (elapsed <= payOwedTurn && num::ge(std::abs(motion.remainAngleDiff), 0.1)) {
    turn += motion.originalAngleDiff / 2;
    motion.remainAngleDiff -= motion.originalAngleDiff / 2;
  }
  if (elapsed <= turnTime) turn += motion.animationAngle / 4;
  if (turn != 0) athlete.bodyDirection = rotate(athlete.bodyDirection, turn);
}

void rotateInForwardAnimation(Athlete& athlete, const AutoMotion& motion, const Way& way) {
  if (motion.moveType == MoveType::NON_TURN_FORWARD) {
    turnToward(athlete, way.full, way.length);
  } else if (athlete.towardDirection) {
    turnToward(athlete, *athlete.towardDirection, magnitude(*athlete.towardDirection));
  }
}

void step(Athlete& athlete, Vec2 direction, double distance) {
  athlete.position += direction * distance;
  athlete.lastMoveDirection = direction;
}

void moveInTurn(Athlete& athlete, double speed, Time elapsed) {
  if (elapsed > payOwedTurn) {
    step(athlete, norm(athlete.targetPosition - athlete.position), speed * TIME_STEP);
  } else if (athlete.lastMoveDirection) {  // he still goes his old way, slowly
    step(athlete, *athlete.lastMoveDirection, speed * 0.2 * TIME_STEP);
  }
}

double speedBefore(const Athlete& athlete, double ifNone) {
  const ClipEntry* last = athlete.clips.lastEntry();
  return last && last->isAutoMotion ? last->motion.speed : ifNone;
}

void transform(Athlete& athlete, const ClipEntry& entry, const Way& way, Time elapsed) {
  const AutoMotion& motion = entry.motion;
  const ClipEntry* last = athlete.clips.lastEntry();
  const bool endsTurn =
      motion.moveType != MoveType::NON_TURN_FORWARD && last && isTurn(last->motion.moveType);
  if (isTurn(motion.moveType) || endsTurn) return moveInTurn(athlete, motion.speed, elapsed);

  Vec2 direction = way.length < num::eps ? Vec2{} : way.full / way.length;
  double speed = motion.speed;
  if (motion.moveType == MoveType::NON_TURN_ACCELERATE && elapsed < speedUp) {
    speed = num::lerp(speedBefore(athlete, 0), speed, static_cast<double>(elapsed) / speedUp);
  } else if (motion.moveType == MoveType::NON_TURN_DECELERATE) {
    speed = num::lerp(speedBefore(athlete, 4), speed, static_cast<double>(elapsed) / entry.time);
    direction = athlete.lastMoveDirection.value_or(direction);
  }
  step(athlete, direction, std::min(speed * TIME_STEP, way.length));
}

// Along the tangent to the circle.
void playSmoothMotion(Athlete& athlete, const AutoMotion& motion) {
  const Vec2 toCenter = motion.circleCenter - athlete.position;
  const double sine = num::clamp(motion.radius / std::max(magnitude(toCenter), num::eps), -1, 1);
  // The angle between the way to the centre and the tangent has this sine.
  const double cosine = std::sqrt(1 - sine * sine);
  const Vec2 tangent = vrotate(toCenter, {cosine, motion.isLeftSide ? -sine : sine});
  turnToward(athlete, tangent, magnitude(tangent));
  athlete.position += athlete.bodyDirection * (motion.speed * TIME_STEP);
}

}  // namespace

void playAutoMotion(Athlete& athlete, Time elapsed) {
  ClipEntry& entry = athlete.clips.current;
  if (elapsed >= entry.clip->totalFrame) return;
  if (entry.motion.isSmoothMotion) return playSmoothMotion(athlete, entry.motion);
  const Vec2 toTarget = athlete.targetPosition - athlete.position;
  const Way way{toTarget, magnitude(toTarget)};
  if (isTurn(entry.motion.moveType)) {
    rotateInTurnAnimation(athlete, entry.motion, elapsed);
  } else {
    rotateInForwardAnimation(athlete, entry.motion, way);
  }
  transform(athlete, entry, way, elapsed);
}

}  // namespace emulator
