// How hard the shooting drill is, level by level, and where its ball, boards and camera come to stand.
#pragma once

#include <vector>

#include "libs/Random.h"
#include "match/training/Obstacles.h"
#include "playback/WorldCamera.h"

namespace club::training {

struct ShotLevel {
  double nearest, farthest;  // m from the goal
  double angle;              // degrees, of the sector in which the ball lies
  int minBoards, maxBoards;  // of the wall
};
const ShotLevel& shotLevel(int level);  // from 1; beyond the last it stays as hard

struct ShotSetUp {
  Vec3 ball, keeper;
  std::vector<SlidingBoard> wall;
};
ShotSetUp drawShot(const ShotLevel& level, Random& chance);

void placeBehind(playback::WorldCamera& camera, Vec3 shooter, Vec3 ball);  // all three and the goal in sight

inline constexpr Vec3 goalPoint{0, 0, 54};  // the middle of the goal, a metre in front of its line

}  // namespace club::training
