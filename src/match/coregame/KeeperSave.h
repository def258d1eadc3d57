// Calculates how a goalkeeper dives for a shot in scripted matches and training drills.
#pragma once

#include "emulator/animations/Clip.h"
#include "emulator/athlete/shooting/SaveMath.h"

namespace club::match {

struct KeeperSave {
  const emulator::Clip* clip;
  emulator::Vec2 facing;
  emulator::BallPosition ball;
  double pathShare;  // where the save happens on the ball's path: 0 is the shooter, 1 the goal
};
KeeperSave chooseSave(emulator::Vec2 keeper, const emulator::ShotPath& path, emulator::ShootResult outcome);

}  // namespace club::match
