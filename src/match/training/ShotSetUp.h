// The levels of the shooting drill, and the positions of its ball, boards and camera.
#pragma once

#include <vector>

#include "libs/Random.h"
#include "match/training/Obstacles.h"
#include "playback/WorldCamera.h"

namespace club::training {

struct ShotLevel {
  double nearest, farthest;  // range of the ball's distance from the goal, in metres
  double angle;              // angle of the sector in which the ball can lie, in degrees
  int minBoards, maxBoards;  // number of boards in the wall
};
const ShotLevel& shotLevel(int level);  // `level` starts at 1; all levels above the last one use the last one

struct ShotSetUp {
  Vec3 ball, keeper;
  std::vector<SlidingBoard> wall;
};
ShotSetUp randomShotSetUp(const ShotLevel& level, Random& chance);

// Places the camera so that it shows the shooter, the ball and the goal
void placeCameraBehind(playback::WorldCamera& camera, Vec3 shooter, Vec3 ball);

inline constexpr Vec3 goalMouthCenter{0, 0, 54};  // the middle of the goal, one metre in front of its line

}  // namespace club::training
