#include "match/training/ShotSetUp.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

// clang-format off
constexpr ShootingDrillLevel levels[] = {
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

// Returns a random ball position in the area that the level allows. All positions are equally likely.
Vec3 spotIn(const ShootingDrillLevel& level, Random& chance) {
  const double distance =
      std::sqrt(chance.real(level.nearest * level.nearest, level.farthest * level.farthest));
  const double angle = chance.real(-level.angle / 2, level.angle / 2) / degrees;
  return goalMouthCenter + Vec3{distance * std::sin(angle), ballHeight, -distance * std::cos(angle)};
}

struct WallSpot {
  SlidingBoard first;
  int toLeft = 0, toRight = 0;
};

WallSpot wallSpot(Vec3 ball, Random& chance) {
  const Vec3 way = flat(goalMouthCenter - ball), toBall = unit(-way);
  const double distance = chance.real(wallFromBall, length(way) - wallFromGoal);
  return {{.middle = flat(ball) - toBall * distance,
           .right = cross({0, 1, 0}, toBall),
           .halfSlideLength = chance.real(1, 1.5),
           .speed = chance.real(1, 2)}};
}

}  // namespace

const ShootingDrillLevel& shootingDrillLevel(int level) {
  return levels[std::min<size_t>(static_cast<size_t>(std::max(level, 1)), std::size(levels)) - 1];
}

ShotSetUp randomShotSetUp(const ShootingDrillLevel& level, Random& chance) {
  ShotSetUp drawn{.ball = spotIn(level, chance), .keeper = goalMouthCenter, .wall = {}};
  drawn.keeper.x = chance.real(-keeperRange, keeperRange);
  WallSpot spots[] = {wallSpot(drawn.ball, chance), wallSpot(drawn.ball, chance)};
  const int boards = std::max(1, chance.integer(level.minBoards, level.maxBoards));
  for (int i = 0; i < boards; ++i) {
    WallSpot& spot = spots[chance.integer(0, 1)];
    const bool isRight = chance.coin(0.5);
    const int before = isRight ? spot.toRight++ : spot.toLeft++;
    SlidingBoard board = spot.first;
    board.middle += board.right * (boardWidth * before * (isRight ? 1 : -1));
    drawn.wall.push_back(board);
  }
  return drawn;
}

// ---- The camera, which shows the shooter, the ball and the goal ----

namespace {

constexpr double fieldOfView = 25;  // in degrees
// The shooter and the crossbar appear this far from the middle of the picture, as a fraction of its height
constexpr double margin = 0.375;

}  // namespace

void placeCameraBehind(WorldCamera& camera, Vec3 shooter, Vec3 ball) {
  const Vec3 bar{0, goalHeight, goalLineZ};
  const double distance = distanceOnGround(ball, bar);
  const double steep = (150 + 0.3 * distance) / degrees, up = std::atan((goalHeight - shooter.y) / distance),
               half = margin * fieldOfView / degrees, rest = std::numbers::pi - steep,
               lean = std::numbers::pi / 2 - rest;
  const double back = length(shooter - bar) * std::sin(lean) *
                      std::sin(std::numbers::pi - (steep - up) - 2 * half) / std::sin(2 * half);
  const double ahead =
      back * std::sin(half) / std::sin(std::numbers::pi - (steep - up) - half) / std::sin(lean);
  const Vec3 away = unit(flat(shooter - bar));
  camera.fieldOfView = fieldOfView;
  camera.place(flat(shooter) + away * back + Vec3{0, shooter.y + back / std::tan(lean), 0},
               shooter + unit(bar - shooter) * ahead);
}

}  // namespace club::training
