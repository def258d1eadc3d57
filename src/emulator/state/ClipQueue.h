// The animation clips that an athlete plays
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/ClipLists.h"
#include "emulator/animations/MoveTables.h"
#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

// Extends `Tag` with a few more labels.
enum class ClipLabel : std::uint8_t {
  Save = static_cast<std::uint8_t>(Tag::Count),
  BreakThrough,
  LargeStepDribbleCatch,
  None,
};
constexpr ClipLabel label(Tag tag) { return static_cast<ClipLabel>(tag); }

struct ClipStart {
  const Clip* clip = nullptr;
  Vec2 startBodyDirection{};
};

// A movement along a computed path, instead of the path in the clip
struct AutoMotion {
  double speed = 0;  // m/s
  MoveType moveType = MoveType::None;
  // The part of a turn that the clip doesn't contain, in radians: all of it, and what is still left
  double originalAngleDiff = 0, remainAngleDiff = 0;
  double animationAngle = 0;    // the part of a turn that the clip contains, in radians
  bool isSmoothMotion = false;  // along a circle, which the next three fields describe
  Vec2 circleCenter{};
  bool isLeftSide = false;
  double radius = 0;
};

struct QueuedClip {
  const Clip* clip = nullptr;
  Time time = 0;  // time until the next clip can start
  ClipLabel label = ClipLabel::None;
  bool hasBall = false;
  bool uninterruptible = false;
  bool disableTransition = false;
  bool isDribble = false;
  bool isAutoMotion = false;
  AutoMotion motion{};

  bool hasStarted = false;
  Time startTime = 0;
  Vec2 startPosition{}, startBodyDirection{};
  Vec2 targetPosition{};
};

struct PreviousClip {
  const Clip* clip = nullptr;
  Time startTime = 0;
  int transitionFrame = 0;
  bool isAutoMotion = false;
  MoveType moveType = MoveType::None;
  double speed = 0;
};

struct ClipQueue {
  FixedVec<QueuedClip, 4> queue{};

  // A finished clip stays here until another clip starts.
  QueuedClip current;
  bool hasCurrentClip = false;
  std::optional<PreviousClip> previous{};

  const QueuedClip* currentClip() const { return hasCurrentClip ? &current : nullptr; }
};

}  // namespace emulator
