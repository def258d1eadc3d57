// The levels of the shooting drill, and the positions of its ball, boards and camera.
#pragma once

#include <vector>

#include "libs/Random.h"
#include "match/training/Obstacles.h"
#include "playback/WorldCamera.h"

namespace club::training {

struct ShootingDrillLevel {
  double nearest, farthest;  // the ball's distance from the goal, in metres
  double angle;              // width of the sector where the ball can lie, in degrees
  int minBoards, maxBoards;
};
const ShootingDrillLevel& shootingDrillLevel(int level);  // `level` starts at 1; the last level repeats

struct ShotSetUp {
  Vec3 ball, keeper;
  std::vector<SlidingBoard> wall;
};
ShotSetUp randomShotSetUp(const ShootingDrillLevel& level, Random& chance);

void placeCameraBehind(playback::WorldCamera& camera, Vec3 shooter, Vec3 ball);

inline constexpr Vec3 goalMouthCenter{0, 0, 54};  // the middle of the goal, one metre in front of its line

}  // namespace club::training
