// What stands between the shooter and the goal: boards that slide, and a goalkeeper who goes for the ball.
// All of it follows from time alone, so a shot is judged before it is shown.
#pragma once

#include <vector>

#include "match/coregame/KeeperSave.h"
#include "match/training/BallPath.h"

namespace club::training {

// ---- The wall ----

inline constexpr double boardWidth = 0.5;  // m

struct SlidingBoard {
  Vec3 middle;                      // of its slide, on the ground
  Vec3 right;                       // along which it slides
  double halfRange = 0, speed = 0;  // m, m/s

  Vec3 at(double time) const;  // s since it began on the left
  bool isHit(Vec3 before, Vec3 after, double time) const;
};

// ---- The goalkeeper ----

struct KeeperDive {
  Vec3 standing;
  const emulator::Clip* clip = nullptr;
  double startsAt = 0;  // s after the ball left
  Vec3 reach{};         // where his clip meets a ball

  Vec3 handsPosition(double time) const;
  bool isHit(Vec3 ball, double time) const;
};
KeeperDive diveFor(const emulator::ShotPath& shot, Vec3 keeper);

// ---- The shot ----

enum class ShotEnd { Goal, Wide, Blocked, TimeUp };
struct ShotVerdict {
  ShotEnd end;
  double time;  // s after the ball left
};
// `partialLine`: how long the boards have been sliding when the ball leaves
ShotVerdict judge(const BallPath& ball, const std::vector<SlidingBoard>& wall, double begun,
                  const KeeperDive& keeper, double longest);

}  // namespace club::training
