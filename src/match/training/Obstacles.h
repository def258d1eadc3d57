// The boards and the goalkeeper that can stop a shot in the shooting drill
#pragma once

#include <vector>

#include "match/coregame/KeeperSave.h"
#include "match/training/BallPath.h"

namespace club::training {

// ---- The wall ----

inline constexpr double boardWidth = 0.5;  // in metres

struct SlidingBoard {
  Vec3 middle;
  Vec3 right;
  double halfSlideLength = 0, speed = 0;

  Vec3 positionAt(double time) const;
  bool isHitByBall(Vec3 before, Vec3 after, double time) const;
};

// ---- The goalkeeper ----

struct KeeperDive {
  Vec3 startPosition;
  const emulator::Clip* clip = nullptr;
  double startsAt = 0;  // in seconds after the kick
  Vec3 reach{};

  Vec3 positionOfHands(double time) const;
  bool touchesBall(Vec3 ball, double time) const;
};
KeeperDive makeKeeperDive(const emulator::ShotPath& shot, Vec3 keeper);

// ---- The shot ----

enum class ShotOutcome { Goal, Missed, Blocked, Saved, TooSlow };
struct ShotVerdict {
  ShotOutcome outcome;
  double time;
};
// `boardsMovedFor` is the time from the boards' first movement until the kick, in seconds.
ShotVerdict judge(const BallPath& ball, const std::vector<SlidingBoard>& wall, double boardsMovedFor,
                  const KeeperDive& keeper, double maxDuration);

}  // namespace club::training
