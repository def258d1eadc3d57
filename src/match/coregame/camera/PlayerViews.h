// The camera behind a player: who is about to shoot, or waits for the user's choice.
#pragma once

#include <vector>

#include "match/coregame/camera/Framing.h"

namespace club::match {

// Ball and goal are both in the picture.
Aim shootView(playback::Vec3 shooter, playback::Vec3 ball, playback::Vec3 goal, double fieldOfView);

// Behind the man with the ball, who sees those to whom he may pass. A finger turns it around him.
class ManualView {
 public:
  ManualView() = default;
  ManualView(playback::Vec3 player, playback::Vec3 goal, const std::vector<playback::Vec3>& receivers,
             bool isShootEnabled);

  const Aim& aim() const { return aim_; }
  void turn(double fingerMovement);

 private:
  playback::Vec3 player_;
  playback::Vec3 forward_;  // from him to where the view looks at first
  Aim aim_;

  void lookTo(playback::Vec3 point);
};

}  // namespace club::match
