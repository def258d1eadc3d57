// The path of a shot and the clip that saves it, as plain functions: training drills and the scripted match
// use them without a match.
#pragma once

#include <string_view>

#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct BallPoint {
  Vec2 position{};
  double height = 0;
};

// A shot's path from its start over a control point to its target. Heights in m, duration in s.
struct ShotPath {
  Vec2 start{}, control{}, target{};
  double startHeight = 0, targetHeight = 0;
  double duration = 0;
};

BallPoint predictBallPositionOnCertainTime(double share, const ShotPath& path);  // share of the way, 0 to 1
double predictBallPositionHeight(double share, double duration, double startHeight, double targetHeight);
double recalculateVerticalEndPoint(double startHeight, double targetHeight, double heightAt, double timeAt,
                                   double duration);
// The share of the way at which the ball crosses the goalkeeper's line, -1 when it never does.
double calculateTimePercentAtSavePosition(Vec2 start, Vec2 control, Vec2 target, Vec2 goalkeeper,
                                          Vec2 facing);

struct SaveChoice {
  std::string_view clip;
  Vec2 offset{};  // of the ball, from the goalkeeper's pose
};
SaveChoice chooseSaveAction(ShootResult outcome, Vec2 ball, double height, Vec2 goalkeeper, Vec2 facing);

}  // namespace emulator
