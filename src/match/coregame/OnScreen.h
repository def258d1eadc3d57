// Where a point of the 3D match shows on the screen.
#pragma once

#include "host/Node.h"
#include "playback/WorldCamera.h"

namespace club::match {

inline constexpr Vec2 screenSize{1280, 720};

inline Vec2 onScreen(const playback::WorldCamera& camera, playback::Vec3 point) {
  const playback::Vec3 seen = camera.project(point);
  return {seen.x * screenSize.x, seen.y * screenSize.y};
}

}  // namespace club::match
