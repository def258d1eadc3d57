// Calculates positions and directions of cameras. The main camera shows more space in front of the ball than
// behind the ball.
#pragma once

#include "playback/WorldCamera.h"

namespace club::match {

struct CameraPose {
  playback::Vec3 position, lookAt;
};

// Rotates a direction horizontally by an angle in degrees. Positive angles turn from +x to +z, which is to
// the left for the main camera.
playback::Vec3 turned(playback::Vec3 direction, double angle);

// Returns a position behind `point`, as seen from `target`.
playback::Vec3 behind(playback::Vec3 point, playback::Vec3 target, double distance, double height);

struct MainCamera {
  double fieldOfView = 18;            // vertical, in degrees
  double horizontalFieldOfView = 31;  // in degrees
  bool isFromLeftToRight = true;      // true if the team attacks from left to right

  playback::Vec3 cameraPositionFor(playback::Vec3 point) const;
  playback::Vec3 lookAt(playback::Vec3 from, playback::Vec3 point) const;
  CameraPose at(playback::Vec3 point) const {
    return {cameraPositionFor(point), lookAt(cameraPositionFor(point), point)};
  }

  // Returns the new pose after the ball has moved to this position. The camera turns only if the ball isn't
  // well framed.
  CameraPose following(const playback::WorldCamera& now, playback::Vec3 ball) const;

 private:
  // Both vectors start at the camera
  bool isWellFramed(playback::Vec3 view, playback::Vec3 point) const;
};

}  // namespace club::match
