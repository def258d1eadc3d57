// Calculates the positions and directions of the match cameras.
#pragma once

#include "playback/WorldCamera.h"

namespace club::match {

struct CameraPose {
  playback::Vec3 position, lookAt;
};

// Rotates a direction horizontally by `angle` degrees. Positive angles turn left.
playback::Vec3 turned(playback::Vec3 direction, double angle);

playback::Vec3 behind(playback::Vec3 point, playback::Vec3 target, double distance, double height);

struct MainCamera {
  double fieldOfView = playback::usualFieldOfView;
  double horizontalFieldOfView = 31;  // in degrees
  bool isFromLeftToRight = true;

  playback::Vec3 cameraPositionFor(playback::Vec3 point) const;
  playback::Vec3 lookAtPointFor(playback::Vec3 from, playback::Vec3 point) const;
  CameraPose at(playback::Vec3 point) const {
    return {cameraPositionFor(point), lookAtPointFor(cameraPositionFor(point), point)};
  }

  CameraPose following(const playback::WorldCamera& camera, playback::Vec3 ball) const;

 private:
  // `lineOfSight` and `point` are relative to the camera
  bool isWellFramed(playback::Vec3 lineOfSight, playback::Vec3 point) const;
};

}  // namespace club::match
