// Converts points on the pitch to points on the screen.
#pragma once

#include <algorithm>
#include <cmath>

#include "host/Node.h"
#include "playback/WorldCamera.h"

namespace club::match {

inline constexpr Vec2 screenSize{1280, 720};

inline Vec2 projectToScreen(const playback::WorldCamera& camera, playback::Vec3 point) {
  const playback::Vec3 viewportPoint = camera.project(point);
  return {viewportPoint.x * screenSize.x, viewportPoint.y * screenSize.y};
}

inline bool isOnScreen(Vec2 point) {
  return point.x >= 0 && point.x <= screenSize.x && point.y >= 0 && point.y <= screenSize.y;
}

inline Vec2 clampToScreen(Vec2 point, double margin) {
  const Vec2 middle{screenSize.x / 2, screenSize.y / 2};
  const Vec2 offset{point.x - middle.x, point.y - middle.y};
  const double factor =
      std::max({1.0, std::abs(offset.x) / (middle.x - margin), std::abs(offset.y) / (middle.y - margin)});
  return {middle.x + offset.x / factor, middle.y + offset.y / factor};
}

}  // namespace club::match
