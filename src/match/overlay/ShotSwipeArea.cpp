#include "match/overlay/ShotSwipeArea.h"

#include <algorithm>
#include <cmath>

#include "host/Time.h"
#include "match/coregame/OnScreen.h"

namespace club::match {

using namespace playback;

namespace {

constexpr double minSwipeLength = 40;                   // in pixels
constexpr double slowBall = 14, fastBall = 30;          // in m/s
constexpr double ballDistancePerSwipe = 6;              // in metres
constexpr double maxBend = 10, maxTargetDistance = 60;  // in metres

Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
Vec2 operator*(Vec2 a, double factor) { return {a.x * factor, a.y * factor}; }

// Returns the largest deviation of the path from a straight line.
Vec2 bulge(const std::vector<Vec2>& path) {
  const Vec2 straight = path.back() - path.front();
  const double length = std::hypot(straight.x, straight.y);
  const Vec2 normal{-straight.y / length, straight.x / length};
  double maxOffset = 0;
  for (const Vec2 point : path) {
    const Vec2 fromStart = point - path.front();
    const double offset = fromStart.x * normal.x + fromStart.y * normal.y;
    if (std::abs(offset) > std::abs(maxOffset)) maxOffset = offset;
  }
  return normal * maxOffset;
}

}  // namespace

void ShotSwipeArea::open(Vec3 goal) {
  goalZ_ = goal.z > 0 ? goalLineZ : -goalLineZ;
  show();
}

void ShotSwipeArea::onBeginDrag(const PointerEvent& event) {
  path_ = {event.position - event.movement};
  startedAt_ = hostTime().realTime;
}

std::optional<Vec3> ShotSwipeArea::worldPointAtZ(Vec2 screenPoint, double z) const {
  const Vec3 direction = camera_.rayDirection(screenPoint.x / screenSize.x, screenPoint.y / screenSize.y);
  const double factor = (z - camera_.position.z) / direction.z;
  if (!(factor > 0) || !std::isfinite(factor)) return {};
  return camera_.position + direction * factor;
}

// Returns where a shot along the grass crosses the goal line.
std::optional<Vec3> ShotSwipeArea::rollingShotTarget(Vec3 ball, Vec3 pointBelowGround) const {
  const Vec3 eye = camera_.position;
  const Vec3 grass = lerp(eye, pointBelowGround, eye.y / (eye.y - pointBelowGround.y));
  const double fraction = (grass.z - ball.z) / (goalZ_ - ball.z);
  if (fraction < tolerance) return {};
  return Vec3{ball.x + (grass.x - ball.x) / fraction, 0, goalZ_};
}

void ShotSwipeArea::onEndDrag(const PointerEvent&) {
  const Vec2 swipe = path_.back() - path_.front();
  if (std::hypot(swipe.x, swipe.y) < minSwipeLength) return;

  // The shot starts at the ball, even if the swipe began elsewhere
  const Vec3 ball = ball_;
  const Vec2 from = projectToScreen(camera_, ball);
  auto target = worldPointAtZ(from + swipe, goalZ_);
  if (target && target->y < 0) target = rollingShotTarget(ball, *target);
  if (!target) return;
  const Vec3 end{std::clamp(target->x, -maxTargetDistance, maxTargetDistance),
                 std::min(target->y, maxTargetDistance), goalZ_};

  const Vec3 middle = lerp(ball, end, 0.5);
  const Vec2 halfWay = from + swipe * 0.5;
  const auto straight = worldPointAtZ(halfWay, middle.z),
             bent = worldPointAtZ(halfWay + bulge(path_), middle.z);
  const double bend = straight && bent ? std::clamp(bent->x - straight->x, -maxBend, maxBend) : 0;

  const double swipeTime = std::max(hostTime().realTime - startedAt_, tolerance);
  const double speed = std::clamp(ballDistancePerSwipe / swipeTime, slowBall, fastBall);
  onShot({.target = toVec2(end),
          .targetHeight = end.y,
          // A Bezier curve reaches only halfway to its control point
          .control = toVec2(middle + Vec3{2 * bend, 0, 0}),
          .duration = distanceOnGround(ball, end) / speed,
          .isHigh = end.y > goalHeight});
}

std::vector<Swipe> ShotSwipeArea::swipes() const {
  const auto towards = [&](const char* name, double right, double height) {
    const Vec3 target{goalZ_ > 0 ? right : -right, height, goalZ_};
    return Swipe{name, projectToScreen(camera_, ball_), projectToScreen(camera_, target), target,
                 hintFor ? hintFor(target) : ""};
  };
  return {towards("shoot left", -2.8, 1.2), towards("shoot straight", 0, 1.8),
          towards("shoot right", 2.8, 1.2)};
}

}  // namespace club::match
