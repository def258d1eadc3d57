#include "match/coregame/camera/Framing.h"

#include <algorithm>
#include <cmath>

namespace club::match {

using namespace playback;

namespace {

constexpr double cameraHeight = 14, standardXDistance = 55, minXValue = -65, maxZOffset = 25;
// The distances in metres that the ball can move before the camera follows
constexpr double xDistanceTolerance = 2, responseZOffset = 10;
constexpr double lookAtMaxXValue = 23;

double cameraZFor(double z) { return std::clamp(z, -maxZOffset, maxZOffset); }
double cameraXFor(double x) { return std::max(minXValue, x - standardXDistance); }

// Positive if `point` is to the left of the line of sight
double sideOnGround(Vec3 direction, Vec3 point) { return direction.x * point.z - direction.z * point.x; }

// The main camera looks across the pitch, so only x and y matter for heights.
// Positive if `point` is below the line of sight
double sideInHeight(Vec3 direction, Vec3 point) { return direction.y * point.x - direction.x * point.y; }
Vec3 lowered(Vec3 direction, double angle) {
  const double c = std::cos(angle / degrees), s = std::sin(angle / degrees);
  return {direction.x * c + direction.y * s, direction.y * c - direction.x * s, direction.z};
}

}  // namespace

Vec3 turned(Vec3 direction, double angle) {
  const double c = std::cos(angle / degrees), s = std::sin(angle / degrees);
  return {direction.x * c - direction.z * s, direction.y, direction.x * s + direction.z * c};
}

Vec3 behind(Vec3 point, Vec3 target, double distance, double height) {
  Vec3 position = flat(point) + unit(flat(point - target)) * distance;
  position.y = height;
  return position;
}

Vec3 MainCamera::cameraPositionFor(Vec3 point) const {
  return {cameraXFor(point.x), cameraHeight, cameraZFor(point.z)};
}

Vec3 MainCamera::lookAtPointFor(Vec3 from, Vec3 point) const {
  const double leadAngle = horizontalFieldOfView / 4 * (isFromLeftToRight ? -1 : 1);
  Vec3 target = from + turned(point - from, leadAngle);
  target.x = std::clamp(target.x, -lookAtMaxXValue, lookAtMaxXValue);
  return target;
}

CameraPose MainCamera::following(const WorldCamera& camera, Vec3 ball) const {
  Vec3 position = camera.position;
  const bool isXOut = std::abs(std::abs(ball.x - position.x) - standardXDistance) > xDistanceTolerance;
  const bool isZOut = std::abs(ball.z - position.z) > responseZOffset;
  if (isXOut || isZOut) position.y = cameraHeight;
  if (isXOut) position.x = cameraXFor(ball.x);
  if (isZOut) position.z = cameraZFor(ball.z);

  const Vec3 from = camera.destination();  // of the current move, not of the new one
  return {position,
          isWellFramed(camera.lookAt - from, ball - from) ? camera.lookAt : lookAtPointFor(from, ball)};
}

// The camera must show more of the pitch ahead of the ball than behind it.
bool MainCamera::isWellFramed(Vec3 lineOfSight, Vec3 point) const {
  const double side = isFromLeftToRight ? 1 : -1;
  const double inner = side * horizontalFieldOfView / 6, outer = side * horizontalFieldOfView / 2;
  return sideOnGround(turned(lineOfSight, std::min(inner, outer)), point) >= 0 &&
         sideOnGround(turned(lineOfSight, std::max(inner, outer)), point) <= 0 &&
         sideInHeight(lowered(lineOfSight, -fieldOfView / 6), point) >= 0 &&
         sideInHeight(lowered(lineOfSight, fieldOfView / 6), point) <= 0;
}

}  // namespace club::match
