// Calculates what a camera shows: from behind an athlete, or from the main stand. There the ball has more
// space in front of it, in the direction of the attack.
#pragma once

#include "playback/WorldCamera.h"

namespace club::match {

struct CameraPose {
  playback::Vec3 position, lookAt;
};

// Rotates by degrees, seen from above: positive angles turn from +x to +z, which is to the left for the main
// camera.
playback::Vec3 turned(playback::Vec3 direction, double angle);

// A position from which the point is in front of the target.
playback::Vec3 behind(playback::Vec3 point, playback::Vec3 target, double distance, double height);

struct MainCamera {
  double fieldOfView = 18;            // vertical, in degrees
  double horizontalFieldOfView = 31;  // in degrees
  bool isFromLeftToRight = true;      // direction of the attack

  playback::Vec3 cameraPositionFor(playback::Vec3 point) const;
  playback::Vec3 lookAt(playback::Vec3 from, playback::Vec3 point) const;
  CameraPose at(playback::Vec3 point) const {
    return {cameraPositionFor(point), lookAt(cameraPositionFor(point), point)};
  }

  // The new aim if the ball moves to this position. Unchanged if the ball is still well visible.
  CameraPose following(const playback::WorldCamera& now, playback::Vec3 ball) const;

 private:
  // Both directions are relative to the camera
  bool isWellFramed(playback::Vec3 view, playback::Vec3 point) const;
};

}  // namespace club::match
