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

// The purpose of a clip: any value of `Tag`, or one of these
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

// A movement that is computed in every frame, while the clip only provides the animation
struct AutoMotion {
  double speed = 0;  // m/s
  MoveType moveType = MoveType::None;
  // In radians, without the clip's own turn
  double originalAngleDiff = 0, remainAngleDiff = 0;
  double animationAngle = 0;  // the clip's own turn, in radians
  bool isSmoothMotion = false;
  Vec2 circleCenter{};
  bool isLeftSide = false;
  double radius = 0;
};

struct ClipEntry {
  const Clip* clip = nullptr;
  Time time = 0;  // time until the next clip can start; normally the clip's length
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
  Vec2 targetPosition{}, targetBodyDirection{};
  double transitionDuration = 0;  // not used yet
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
  FixedVec<ClipEntry, 4> queue{};

  // A finished clip stays here until another clip starts.
  ClipEntry current;
  bool hasCurrentClip = false;
  std::optional<PreviousClip> last{};

  const ClipEntry* currentEntry() const { return hasCurrentClip ? &current : nullptr; }
};

}  // namespace emulator
