// How a goalkeeper goes for a shot, without a match around him: in scripted shots and in training drills.
#pragma once

#include "emulator/animations/Clip.h"
#include "emulator/athlete/shooting/SaveMath.h"

namespace club::match {

struct KeeperSave {
  const emulator::Clip* clip;
  emulator::Vec2 facing;     // side on to the ball
  emulator::BallPoint ball;  // where it crosses his line,
  double share;              // and after which share of its way
};
KeeperSave chooseSave(emulator::Vec2 keeper, const emulator::ShotPath& path, emulator::ShootResult outcome);

}  // namespace club::match
