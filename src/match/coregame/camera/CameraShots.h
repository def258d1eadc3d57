// The cameras that hold still: of set pieces, live and in replays, and those around the pitch. A line each,
// in CameraShots.cpp.
#pragma once

#include <span>

#include "match/coregame/camera/Framing.h"
#include "playback/Enumerations.h"

namespace club::match {

// What a camera depends on.
struct Situation {
  playback::Vec3 ball;
  playback::Vec3 goal;  // under attack
  MainCamera main;

  double goalSide() const { return playback::sign(goal.z); }
  double ballSide() const { return playback::sign(ball.x); }
  playback::Vec3 mark() const { return {0, 0, 44 * goalSide()}; }  // for penalties
};

struct CameraShot {
  playback::BroadcastSpot spot;
  double seconds;
  double fieldOfView;  // 0 the usual one
  Aim (*aim)(const Situation& view);
  bool (*fits)(const Situation& view) = nullptr;
  int ballActionsToHold = 0;  // so many ways of the ball don't move the camera away
};

extern const CameraShot kickOffCamera, spectatorCamera, indirectFreeKickCamera;

// One of these is taken. Empty where the camera has nothing to show.
std::span<const CameraShot> liveCameras(playback::MatchEventType event);
std::span<const CameraShot> replayCameras(playback::MatchEventType restart);
std::span<const CameraShot> openPlayReplayCameras();

}  // namespace club::match
