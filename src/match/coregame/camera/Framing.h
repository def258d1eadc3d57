// How cameras frame what they show: from behind, and from beside the pitch as the main camera does, which
// gives the ball more room on the side where the attack is going.
#pragma once

#include "playback/WorldCamera.h"

namespace club::match {

struct Aim {
  playback::Vec3 position, lookAt;
};

// By some degrees, seen from above: positive turns lead from +x toward +z, to the left of the main camera.
playback::Vec3 turned(playback::Vec3 direction, double angle);

// So far away from a point that it lies before the target.
playback::Vec3 behind(playback::Vec3 point, playback::Vec3 target, double distance, double height);

struct MainCamera {
  double fieldOfView = 18;            // vertical, degrees
  double horizontalFieldOfView = 31;  // degrees
  bool isFromLeftToRight = true;      // the attack

  playback::Vec3 cameraPositionFor(playback::Vec3 point) const;
  playback::Vec3 lookAt(playback::Vec3 from, playback::Vec3 point) const;
  Aim at(playback::Vec3 point) const {
    return {cameraPositionFor(point), lookAt(cameraPositionFor(point), point)};
  }

  // Where it goes when the ball goes to a point: nowhere, as long as the point shows well.
  Aim following(const playback::WorldCamera& now, playback::Vec3 ball) const;

 private:
  bool isWellFramed(playback::Vec3 view, playback::Vec3 point) const;  // both seen from the camera
};

}  // namespace club::match
