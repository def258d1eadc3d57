// Calculates how a goalkeeper dives for a shot in scripted matches and training drills.
#pragma once

#include "emulator/animations/Clip.h"
#include "emulator/athlete/shooting/SaveMath.h"

namespace club::match {

struct KeeperSave {
  const emulator::Clip* clip;
  emulator::Vec2 facing;
  emulator::BallPosition ball;
  double flightFraction;  // when the save happens, as a fraction of the ball's flight time
};
KeeperSave chooseSave(emulator::Vec2 keeper, const emulator::ShotPath& path, emulator::ShootResult outcome);

}  // namespace club::match
