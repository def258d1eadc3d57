// Calculates how a goalkeeper dives for a shot in scripted matches and training drills.
#pragma once

#include "emulator/animations/Clip.h"
#include "emulator/athlete/shooting/SaveMath.h"

namespace club::match {

struct KeeperSave {
  const emulator::Clip* clip;
  emulator::Vec2 facing;     // turned so that the ball passes beside the goalkeeper
  emulator::BallPoint ball;  // where the ball reaches the goalkeeper
  double share;              // when the save happens, as a fraction of the flight time
};
KeeperSave chooseSave(emulator::Vec2 keeper, const emulator::ShotPath& path, emulator::ShootResult outcome);

}  // namespace club::match
