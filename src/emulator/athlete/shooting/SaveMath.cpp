#include "emulator/athlete/shooting/SaveMath.h"

#include <limits>
#include <span>

#include "emulator/libs/num.h"
#include "emulator/libs/trig.h"

namespace emulator {
namespace {

// ---- The ball in the air ----

constexpr double gravity = 19.6;          // m/s^2; shots fall twice as fast as real balls
constexpr double dragTime = 2;            // s
constexpr double groundSpeedDrag = 0.65;  // 1/s
constexpr double minHeight = 0.1;

// ---- Clips for saves: the first row that reaches far and high enough is used ----

constexpr double any = std::numeric_limits<double>::infinity();
constexpr double never = -1;

struct Reach {
  double aside;   // m, inclusive
  double height;  // m, exclusive
  std::string_view right, left;
};

// clang-format off
constexpr Reach catches[] = {
    {0.6, 0.7, "E_B003",   "E_B003"},
    {0.6, 1.4, "E_B002",   "E_B002"},
    {0.6, 1.9, "E_B011_1", "E_B011_1"},
    {0.6, 2.4, "E_B011",   "E_B011"},
    {0.6, any, "E_B001",   "E_B001"},
    {2.5, 0.6, "E_B006",   "E_B006_1"},
    {any, 0.6, "E_B006_2", "E_B006_3"},
    {2.2, 1.3, "E_B009",   "E_B009_1"},
    {any, 1.3, "E_B008",   "E_B008_1"},
    {2.5, 1.9, "E_B005_8", "E_B005_9"},
    {any, 1.9, "E_B005_6", "E_B005_7"},
    {1.6, any, "E_B004",   "E_B004_1"},
    {any, any, "E_B010",   "E_B010_1"},
};

constexpr Reach wideShots[] = {
    {1.0, any, "E_S005_1", "E_S005"},
    {2.6, any, "E_S006_1", "E_S006"},
    {any, 0.8, "E_C006",   "E_C006_2"},
    {any, 1.2, "E_C012",   "E_C012_1"},
    {any, any, "E_C010",   "E_C010_1"},
};

struct DiveReach {
  double parryAside, goalAside;
  double height;
  std::string_view right, left;
};

constexpr DiveReach dives[] = {
    {0.6,   0.9,   0.2, "E_C003",   "E_C003_1"},
    {0.6,   0.9,   1.5, "E_C002_1", "E_C002_1"},
    {0.6,   0.9,   1.8, "E_C002",   "E_C002"},
    {0.6,   0.9,   any, "E_C001",   "E_C001"},
    {2.3,   2.4,   0.4, "E_C006_1", "E_C006_3"},
    {any,   any,   0.4, "E_C009",   "E_C009_1"},
    {2.7,   3.0,   0.8, "E_C006",   "E_C006_2"},
    {any,   any,   0.8, "E_C011",   "E_C011_1"},
    {2.1,   2.7,   1.2, "E_C012",   "E_C012_1"},
    {any,   any,   1.2, "E_C015",   "E_C015_1"},
    {2.0,   2.2,   1.7, "E_C010",   "E_C010_1"},
    {any,   any,   1.7, "E_C005",   "E_C005_1"},
    {1.8,   2.0,   2.3, "E_C004_1", "E_C004_3"},
    {2.4,   2.8,   2.3, "E_C013",   "E_C013_1"},
    {any,   any,   2.3, "E_C014",   "E_C014_1"},
    {2.1,   never, any, "E_C004",   "E_C004_2"},
    {never, 2.4,   any, "E_C004_1", "E_C004_3"},
    {any,   any,   any, "E_C007",   "E_C007_1"},
};
// clang-format on

// Returns the speed with which `heightAfter` gives `laterHeight`.
double verticalStartSpeed(double startHeight, double laterHeight, double elapsed) {
  if (num::eq(startHeight, minHeight) && num::eq(laterHeight, minHeight)) return 0;
  return (gravity * elapsed + (laterHeight - startHeight) / dragTime) / (1 - trig::exp(-elapsed / dragTime)) -
         dragTime * gravity;
}

double heightAfter(double time, double startHeight, double startSpeed) {
  const double limit = dragTime * gravity;  // terminal velocity
  const double speed = (startSpeed + limit) * trig::exp(-time / dragTime) - limit;
  return std::max(minHeight, startHeight + dragTime * (startSpeed - speed) - limit * time);
}

struct BodySide {
  double aside;
  bool isRight;
};

template <class Row, class AsideOf>
std::string_view firstInReach(std::span<const Row> rows, BodySide ball, double height, AsideOf asideOf) {
  for (const Row& row : rows) {
    if (num::le(ball.aside, asideOf(row)) && num::lt(height, row.height))
      return ball.isRight ? row.right : row.left;
  }
  return {};
}

}  // namespace

BallPosition predictBallPositionAt(double share, const ShotPath& path) {
  const double rest = 1 - share;
  const Vec2 position =
      path.start * (rest * rest) + path.control * (2 * share * rest) + path.target * (share * share);
  const double time =
      -trig::log(1 - share * (1 - trig::exp(-groundSpeedDrag * path.duration))) / groundSpeedDrag;
  const double startSpeed = verticalStartSpeed(path.startHeight, path.targetHeight, path.duration);
  return {position, heightAfter(time, path.startHeight, startSpeed)};
}

double predictBallPositionHeight(double time, double duration, double startHeight, double targetHeight) {
  return heightAfter(time, startHeight, verticalStartSpeed(startHeight, targetHeight, duration));
}

double recalculateVerticalEndPoint(double startHeight, double targetHeight, double saveHeight,
                                   double saveTime, double duration) {
  const bool isFlat = num::eq(startHeight, minHeight) && num::eq(targetHeight, minHeight);
  return heightAfter(duration, startHeight,
                     isFlat ? 0 : verticalStartSpeed(startHeight, saveHeight, saveTime));
}

double calculateTimePercentAtSavePosition(Vec2 start, Vec2 control, Vec2 target, Vec2 goalkeeper,
                                          Vec2 facing) {
  // The path is a quadratic curve, so its distance ahead of the goalkeeper is a * share^2 + b * share + d.
  // The ball passes him where this distance is 0.
  const auto ahead = [&](Vec2 point) { return dot(point - goalkeeper, facing); };
  const double d = ahead(start), b = 2 * (ahead(control) - d), a = d - 2 * ahead(control) + ahead(target);
  const auto isOnTheWay = [](double share) { return num::ge(share, 0) && num::le(share, 1); };

  if (num::eq(a, 0)) {
    if (num::eq(b, 0)) return -1;
    const double share = -d / b;
    return isOnTheWay(share) ? share : -1;
  }
  const double discriminant = b * b - 4 * a * d;
  if (discriminant < 0) return -1;
  double last = -1;
  for (const double root : {std::sqrt(discriminant), -std::sqrt(discriminant)}) {
    const double share = (-b + root) / (2 * a);
    if (isOnTheWay(share) && share > last) last = share;
  }
  return last;
}

SaveChoice chooseSaveAction(ShootResult outcome, Vec2 ball, double height, Vec2 goalkeeper, Vec2 facing) {
  const Vec2 ahead = norm(facing), toBall = ball - goalkeeper;
  const Vec2 offset{dot(toBall, turnRight(ahead)), dot(toBall, ahead)};
  const BodySide side{std::abs(offset.x), num::gt(offset.x, 0)};
  const auto aside = [](const Reach& row) { return row.aside; };
  switch (outcome) {
    case ShootResult::Caught: return {firstInReach<Reach>(catches, side, height, aside), offset};
    case ShootResult::Miss: return {firstInReach<Reach>(wideShots, side, height, aside), offset};
    case ShootResult::Bounced:
      return {
          firstInReach<DiveReach>(dives, side, height, [](const DiveReach& row) { return row.parryAside; }),
          offset};
    case ShootResult::Goal:
      return {
          firstInReach<DiveReach>(dives, side, height, [](const DiveReach& row) { return row.goalAside; }),
          offset};
  }
  return {};
}

}  // namespace emulator
