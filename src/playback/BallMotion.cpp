#include "playback/BallMotion.h"

#include <algorithm>

#include "playback/BallPhysics.h"

namespace club::playback {
namespace {

constexpr double goalDepth = 2, boardZ = 59, boardHeight = 1;  // in metres; the boards carry advertisements
constexpr double timeStep = 1.0 / 60;                          // in seconds
constexpr double minBounceSpeed = 0.5;                         // upward, in m/s

// Returns how far `value` is on the way from `from` to `to` (0 to 1), or nothing if it isn't between them.
std::optional<double> fractionUntil(double from, double to, double value) {
  if (sign(from - value) == 0 || (from < value) == (to < value)) return {};
  return (value - from) / (to - from);
}

struct Hit {
  GoalCollider collider;
  double fraction;  // of the way from one position to the next
};

std::optional<Hit> findFirstHit(Vec3 from, Vec3 to) {
  std::optional<Hit> first;
  const auto check = [&](GoalCollider collider, std::optional<double> fraction, auto isInside) {
    if (fraction && (!first || *fraction < first->fraction) && isInside(lerp(from, to, *fraction)))
      first = {collider, *fraction};
  };
  const double side = from.z < 0 ? -1 : 1;
  const auto inGoalWidth = [](Vec3 p) { return std::abs(p.x) <= goalHalfWidth; };
  const auto inGoalDepth = [](Vec3 p) {
    return std::abs(p.z) >= goalLineZ && std::abs(p.z) <= goalLineZ + goalDepth;
  };
  const auto underTheBar = [](Vec3 p) { return p.y <= goalHeight; };

  check(GoalCollider::Invalid, fractionUntil(from.y, to.y, ballRadius), [](Vec3) { return true; });
  check(GoalCollider::Back, fractionUntil(from.z, to.z, side * (goalLineZ + goalDepth)),
        [&](Vec3 p) { return inGoalWidth(p) && underTheBar(p); });
  for (const double post : {-goalHalfWidth, goalHalfWidth}) {
    check(GoalCollider::Side, fractionUntil(from.x, to.x, post),
          [&](Vec3 p) { return inGoalDepth(p) && underTheBar(p); });
  }
  check(GoalCollider::Up, fractionUntil(from.y, to.y, goalHeight),
        [&](Vec3 p) { return inGoalWidth(p) && inGoalDepth(p); });
  check(GoalCollider::AdBoard, fractionUntil(from.z, to.z, side * boardZ),
        [](Vec3 p) { return p.y <= boardHeight; });
  return first;
}

Vec3 velocityAfter(Vec3 velocity, double seconds) {
  const double speed = length(flat(velocity));
  const double remainingSpeed = std::max(speed - horizontalDeceleration * seconds, 0.0);
  return speed > 0
             ? Vec3{velocity.x * remainingSpeed / speed, velocity.y, velocity.z * remainingSpeed / speed}
             : velocity;
}

}  // namespace

void BallMotion::place(Vec3 newPosition) {
  position = newPosition;
  isInFreeFlight = false;
  velocity = {};
}

void BallMotion::freeFly(Vec3 startVelocity, bool isAfterGoal) {
  isInFreeFlight = true;
  isGoal = isAfterGoal;
  velocity = startVelocity;
}

std::optional<BallContact> BallMotion::flyToContact(double& secondsLeft) {
  while (secondsLeft > 0) {
    const double time = std::min(secondsLeft, timeStep);
    const bool isRolling = position.y <= ballRadius + tolerance && velocity.y <= 0;
    velocity = velocityAfter(velocity, time);
    velocity.y = isRolling ? 0 : velocity.y - gravity * time;
    const Vec3 nextPosition = position + velocity * time;
    const std::optional<Hit> hit = findFirstHit(position, nextPosition);
    if (!hit) {
      position = nextPosition;
      secondsLeft -= time;
      continue;
    }
    position = lerp(position, nextPosition, hit->fraction);
    // Without the minimum, the caller's loop might never end
    secondsLeft -= time * std::max(hit->fraction, 0.01);
    return BallContact{.collider = hit->collider,
                       .position = position,
                       .horizontalDirection = unit(flat(velocity)),
                       .horizontalSpeedMag = length(flat(velocity)),
                       .verticalSpeed = velocity.y,
                       .isGoal = isGoal};
  }
  return {};
}

std::vector<BallContact> BallMotion::advance(double seconds) {
  std::vector<BallContact> contacts;
  while (auto contact = flyToContact(seconds)) {
    const BallBounce bounce = bounceAfter(*contact);
    velocity = bounce.horizontalDirection * bounce.horizontalSpeed;
    const bool isOnGrass = contact->collider == GoalCollider::Invalid;
    velocity.y = isOnGrass && bounce.verticalSpeed < minBounceSpeed ? 0 : bounce.verticalSpeed;
    if (isOnGrass) position.y = ballRadius;
    contacts.push_back(*contact);
  }
  return contacts;
}

}  // namespace club::playback
