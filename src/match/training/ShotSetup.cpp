#include "match/training/ShotSetup.h"

#include <algorithm>
#include <cmath>

#include "match/coregame/camera/PlayerViews.h"
#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

// clang-format off
constexpr ShootingDrillLevel levels[] = {  // {nearest, farthest, angle, minBoards, maxBoards}
    {10, 12, 20, 1, 1},
    {11, 13, 30, 1, 1},
    {12, 14, 40, 1, 2},
    {13, 15, 50, 1, 2},
    {14, 16, 50, 2, 2},
    {15, 17, 60, 2, 3},
    {16, 18, 60, 2, 3},
    {17, 19, 60, 3, 3},
    {18, 20, 70, 3, 4},
    {19, 22, 70, 3, 4},
};
// clang-format on

constexpr double ballHeight = 0.11;
constexpr double keeperRange = 2;
constexpr double wallFromBall = 6, wallFromGoal = 2;

Vec3 randomBallPosition(const ShootingDrillLevel& level, Random& random) {
  // The square root makes all positions equally likely
  const double distance =
      std::sqrt(random.real(level.nearest * level.nearest, level.farthest * level.farthest));
  const double angle = random.real(-level.angle / 2, level.angle / 2) / degrees;
  return goalMouth + Vec3{distance * std::sin(angle), ballHeight, -distance * std::cos(angle)};
}

struct WallSpot {
  SlidingBoard first;  // the first board on each side stands here, so two boards can overlap
  int toLeft = 0, toRight = 0;
};

WallSpot randomWallSpot(Vec3 ball, Random& random) {
  const Vec3 toGoal = flat(goalMouth - ball), toBall = unit(-toGoal);
  const double distance = random.real(wallFromBall, length(toGoal) - wallFromGoal);
  return {{.middle = flat(ball) - toBall * distance,
           .right = cross({0, 1, 0}, toBall),
           .halfSlideLength = random.real(1, 1.5),
           .speed = random.real(1, 2)}};
}

}  // namespace

const ShootingDrillLevel& shootingDrillLevel(int level) {
  return levels[std::min<size_t>(static_cast<size_t>(std::max(level, 1)), std::size(levels)) - 1];
}

ShotSetup randomShotSetup(const ShootingDrillLevel& level, Random& random) {
  ShotSetup setup{.ball = randomBallPosition(level, random), .keeper = goalMouth, .wall = {}};
  setup.keeper.x = random.real(-keeperRange, keeperRange);
  WallSpot spots[] = {randomWallSpot(setup.ball, random), randomWallSpot(setup.ball, random)};
  const int boardCount = std::max(1, random.integer(level.minBoards, level.maxBoards));
  for (int i = 0; i < boardCount; ++i) {
    WallSpot& spot = spots[random.integer(0, 1)];
    const bool isRight = random.coin(0.5);
    int& boardCountOnSide = isRight ? spot.toRight : spot.toLeft;
    SlidingBoard board = spot.first;
    board.middle += board.right * (boardWidth * boardCountOnSide * (isRight ? 1 : -1));
    ++boardCountOnSide;
    setup.wall.push_back(board);
  }
  return setup;
}

void placeCameraBehind(WorldCamera& camera, Vec3 shooter, Vec3 ball) {
  constexpr Vec3 goal{0, 0, goalLineZ};
  camera.fieldOfView = 25;
  const auto [position, lookAt] =
      match::viewFromBehind(shooter, goal, distanceOnGround(ball, goal), camera.fieldOfView);
  camera.place(position, lookAt);
}

}  // namespace club::training
