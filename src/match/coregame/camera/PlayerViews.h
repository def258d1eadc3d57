// Places the camera behind an athlete.
#pragma once

#include <vector>

#include "match/coregame/camera/Framing.h"

namespace club::match {

// Keeps `point` and the crossbar in the picture. The camera looks down more steeply near the goal.
CameraPose viewFromBehind(playback::Vec3 point, playback::Vec3 goal, double distanceToGoal,
                          double fieldOfView);

class DecisionCamera {
 public:
  DecisionCamera() = default;
  DecisionCamera(playback::Vec3 athlete, playback::Vec3 goal, const std::vector<playback::Vec3>& receivers,
                 bool isShootEnabled);

  const CameraPose& pose() const { return cameraPose_; }
  void turn(double fingerMovement);

 private:
  playback::Vec3 athletePosition_;
  playback::Vec3 initialLookOffset_;  // relative to the athlete
  CameraPose cameraPose_;

  void placeCameraFacing(playback::Vec3 point);
};

}  // namespace club::match
