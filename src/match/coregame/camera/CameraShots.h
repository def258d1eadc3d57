// The fixed cameras: for set pieces, live and in replays, and around the pitch. CameraShots.cpp has one line
// for each.
#pragma once

#include <span>

#include "match/coregame/camera/Framing.h"
#include "playback/Enumerations.h"

namespace club::match {

// The facts that a camera's position depends on
struct Situation {
  playback::Vec3 ball;
  playback::Vec3 goal;  // the goal under attack
  MainCamera main;

  double goalSide() const { return playback::sign(goal.z); }
  double ballSide() const { return playback::sign(ball.x); }
  playback::Vec3 mark() const { return {0, 0, 44 * goalSide()}; }  // the penalty spot
};

struct CameraShot {
  playback::BroadcastSpot spot;
  double seconds;
  double fieldOfView;  // 0 for the default
  CameraPose (*aim)(const Situation& view);
  bool (*fits)(const Situation& view) = nullptr;
  int ballActionsToHold = 0;  // how many moves of the ball the camera ignores
};

extern const CameraShot kickOffCamera, spectatorCamera, indirectFreeKickCamera;

// One of the returned cameras is used. Empty if the camera doesn't change.
std::span<const CameraShot> liveCameras(playback::MatchEventType event);
std::span<const CameraShot> replayCameras(playback::MatchEventType restart);
std::span<const CameraShot> openPlayReplayCameras();

}  // namespace club::match
