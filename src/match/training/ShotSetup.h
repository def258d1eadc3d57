// The levels of the shooting drill, and the positions of its ball, boards and camera.
#pragma once

#include <vector>

#include "libs/Random.h"
#include "match/training/Obstacles.h"
#include "playback/WorldCamera.h"

namespace club::training {

struct ShootingDrillLevel {
  double nearest, farthest;  // the ball's distance to the goal, in metres
  double angle;              // of the sector in front of the goal where the ball can be, in degrees
  int minBoards, maxBoards;
};
const ShootingDrillLevel& shootingDrillLevel(int level);  // `level` starts at 1

struct ShotSetup {
  Vec3 ball, keeper;
  std::vector<SlidingBoard> wall;
};
ShotSetup randomShotSetup(const ShootingDrillLevel& level, Random& random);

void placeCameraBehind(playback::WorldCamera& camera, Vec3 shooter, Vec3 ball);

inline constexpr Vec3 goalMouth{0, 0, 54};  // where the goalkeeper stands, 1 m in front of the goal line

}  // namespace club::training
