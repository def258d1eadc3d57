// Calculates how a goalkeeper dives for a shot, without a simulated match. Used in scripted shots and
// training drills.
#pragma once

#include "emulator/animations/Clip.h"
#include "emulator/athlete/shooting/SaveMath.h"

namespace club::match {

struct KeeperSave {
  const emulator::Clip* clip;
  emulator::Vec2 facing;     // the ball passes at his side
  emulator::BallPoint ball;  // where the ball reaches him
  double share;              // as a part of the ball's flight
};
KeeperSave chooseSave(emulator::Vec2 keeper, const emulator::ShotPath& path, emulator::ShootResult outcome);

}  // namespace club::match
