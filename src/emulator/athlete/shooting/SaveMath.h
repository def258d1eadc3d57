// Computes the path of a shot, and selects the clip for the goalkeeper's save.
#pragma once

#include <string_view>

#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct BallPosition {
  Vec2 position{};
  double height = 0;
};

// Heights in m, duration in s
struct ShotPath {
  Vec2 start{}, control{}, target{};
  double startHeight = 0, targetHeight = 0;
  double duration = 0;
};

// `share` is the part of the path that the ball has covered, from 0 to 1. The ball slows down, so it covers
// the first half of the path in less than half of the time.
BallPosition predictBallPositionAt(double share, const ShotPath& path);
double predictBallPositionHeight(double time, double duration, double startHeight, double targetHeight);
// Returns the height at the end of a shot that passes `saveHeight` after `saveTime`.
double recalculateVerticalEndPoint(double startHeight, double targetHeight, double saveHeight,
                                   double saveTime, double duration);
// Returns the share of the path after which the ball passes the goalkeeper, or -1 if it doesn't.
double calculateTimePercentAtSavePosition(Vec2 start, Vec2 control, Vec2 target, Vec2 goalkeeper,
                                          Vec2 facing);

struct SaveChoice {
  std::string_view clip;
  Vec2 offset{};  // position of the ball relative to the goalkeeper
};
SaveChoice chooseSaveAction(ShootResult outcome, Vec2 ball, double height, Vec2 goalkeeper, Vec2 facing);

}  // namespace emulator
