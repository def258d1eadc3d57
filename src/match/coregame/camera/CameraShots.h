// Camera positions for set pieces and replays
#pragma once

#include <span>

#include "match/coregame/camera/Framing.h"
#include "playback/Enumerations.h"

namespace club::match {

struct Situation {
  playback::Vec3 ball;
  playback::Vec3 goal;
  MainCamera main;

  double goalZSign() const { return playback::sign(goal.z); }
  double ballXSign() const { return playback::sign(ball.x); }
  playback::Vec3 penaltySpot() const { return {0, 0, playback::penaltySpotZ * goalZSign()}; }
};

struct CameraShot {
  playback::BroadcastSpot spot;
  double seconds;
  double fieldOfView;
  CameraPose (*pose)(const Situation& now);
  bool (*isSuitable)(const Situation& now) = nullptr;
  int ballActionsToIgnore = 0;  // before the camera follows the ball
};

extern const CameraShot kickOffCamera, crowdCamera, indirectFreeKickCamera;

std::span<const CameraShot> liveCameras(playback::MatchState restart);
std::span<const CameraShot> replayCameras(playback::MatchState restart);
std::span<const CameraShot> openPlayReplayCameras();

}  // namespace club::match
