#include "playback/WorldCamera.h"

#include <algorithm>

namespace club::playback {

void WorldCamera::start(const CameraMove& now) {
  move = now;
  moved = 0;
  isMoving = true;
}

void WorldCamera::place(Vec3 at, Vec3 towards) {
  position = at;
  lookAt = towards;
}

void WorldCamera::reset() {
  waiting.clear();
  isMoving = isFollowingPlayer = isDefollowingPlayer = isShaking = false;
  moved = 0;
  forceSwitch = true;
}

void WorldCamera::advance(double realSeconds) {
  if (forceSwitch && !waiting.empty()) isMoving = false;
  while (true) {
    if (!isMoving && !waiting.empty()) {
      start(waiting.front());
      waiting.pop_front();
      forceSwitch = false;
    }
    moved += realSeconds;
    if (!isMoving) return;
    const double part = std::min(progress(), 1.0);
    place(lerp(move.fromPosition, move.toPosition, part), lerp(move.fromLookAt, move.toLookAt, part));
    fieldOfView = move.fieldOfView;
    if (part < 1) return;
    isMoving = false;
    realSeconds = moved - move.duration;  // is left for the next one
    moved = move.duration;
  }
}

Vec3 WorldCamera::project(Vec3 point) const {
  const Vec3 ahead = unit(lookAt - position);
  const Vec3 right = unit(cross({0, 1, 0}, ahead)), up = cross(ahead, right);
  const Vec3 offset = point - position;
  const double depth = dot(offset, ahead);
  const double half = std::tan(fieldOfView / 2 / degrees) * std::max(depth, tolerance);
  return {0.5 + dot(offset, right) / (2 * half * aspect), 0.5 + dot(offset, up) / (2 * half), depth};
}

}  // namespace club::playback
