#include "playback/WorldCamera.h"

#include <algorithm>

namespace club::playback {

void WorldCamera::start(const CameraMove& newMove) {
  queuedMoves.clear();
  move = newMove;
  elapsed = 0;
  isMoving = true;
  isMoveOpenEnded = false;
}

void WorldCamera::startOpenEnded(const CameraMove& newMove) {
  start(newMove);
  isMoveOpenEnded = true;
}

void WorldCamera::place(Vec3 newPosition, Vec3 newTarget) {
  position = newPosition;
  lookAt = newTarget;
}

void WorldCamera::reset() {
  queuedMoves.clear();
  isMoving = isMoveOpenEnded = isShaking = false;
  elapsed = 0;
}

void WorldCamera::advance(double realSeconds) {
  const auto startNextMove = [this](double overrun) {
    isMoving = !queuedMoves.empty();
    if (!isMoving) return;
    move = queuedMoves.front();
    queuedMoves.pop_front();
    elapsed = overrun;
    isMoveOpenEnded = false;
  };
  if (!isMoving) startNextMove(0);
  elapsed += realSeconds;
  while (isMoving) {
    const double fraction = std::min(progress(), 1.0);
    place(lerp(move.fromPosition, move.toPosition, fraction), lerp(move.fromLookAt, move.toLookAt, fraction));
    fieldOfView = move.fieldOfView;
    if (fraction < 1 || (isMoveOpenEnded && queuedMoves.empty())) return;
    startNextMove(elapsed - move.duration);
  }
}

WorldCamera::Axes WorldCamera::axes() const {
  const Vec3 ahead = unit(lookAt - position), right = unit(cross({0, 1, 0}, ahead));
  return {ahead, right, cross(ahead, right)};
}

Vec3 WorldCamera::project(Vec3 point) const {
  const auto [ahead, right, up] = axes();
  const Vec3 offset = point - position;
  const double depth = dot(offset, ahead);
  const double halfHeight = halfHeightPerMetre() * std::max(depth, tolerance);
  return {0.5 + dot(offset, right) / (2 * halfHeight * aspect), 0.5 + dot(offset, up) / (2 * halfHeight),
          depth};
}

Vec3 WorldCamera::rayDirection(double x, double y) const {
  const auto [ahead, right, up] = axes();
  const double height = 2 * halfHeightPerMetre();
  return ahead + right * ((x - 0.5) * height * aspect) + up * ((y - 0.5) * height);
}

}  // namespace club::playback
