// A clip that an athlete plays or will play
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/ClipLists.h"
#include "emulator/animations/MoveTables.h"
#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

// The purpose of a clip: a `Tag`, or one of the purposes below, which have no list of clips.
enum class ClipLabel : std::uint8_t {
  Save = static_cast<std::uint8_t>(Tag::Count),
  BreakThrough,
  LargeStepDribbleCatch,
  None,
};
constexpr ClipLabel label(Tag tag) { return static_cast<ClipLabel>(tag); }

// A clip and the direction of the body at its start
struct ClipStart {
  const Clip* clip = nullptr;
  Vec2 startBodyDirection{};
};

// A movement that is computed in every frame. The clip only provides the animation.
struct AutoMotion {
  double speed = 0;  // m/s
  MoveType moveType = MoveType::None;
  // The turn in radians that the clip doesn't show: the whole angle, and the angle that remains
  double originalAngleDiff = 0, remainAngleDiff = 0;
  double animationAngle = 0;    // turn in radians that the clip shows
  bool isSmoothMotion = false;  // the athlete runs in a curve
  Vec2 circleCenter{};
  bool isLeftSide = false;
  double radius = 0;
};

struct ClipEntry {
  const Clip* clip = nullptr;
  Time time = 0;  // time until the next clip can start; normally the clip's length
  ClipLabel label = ClipLabel::None;
  bool hasBall = false;            // the clip's ball touches are sent to the host
  bool uninterruptible = false;    // only a forced stop ends the clip early
  bool disableTransition = false;  // the clip doesn't blend with the previous clip
  bool isDribble = false;
  bool isAutoMotion = false;
  AutoMotion motion{};

  bool hasStarted = false;  // is or was the current clip
  Time startTime = 0;
  Vec2 startPosition{}, startBodyDirection{};    // as planned
  Vec2 targetPosition{}, targetBodyDirection{};  // planned pose at the clip's end
  double transitionDuration = 0;  // share of the clip that blends with the previous clip; not used yet
};

// Data of the previous clip, which affects the first frames of the current clip
struct PreviousClip {
  const Clip* clip = nullptr;
  Time startTime = 0;
  int transitionFrame = 0;  // number of blended frames
  bool isAutoMotion = false;
  MoveType moveType = MoveType::None;
  double speed = 0;
};

struct ClipQueue {
  SmallVec<ClipEntry, 4> queue{};

  // The clip that is being played. A finished clip stays here until another clip starts.
  ClipEntry current;
  bool hasCurrent = false;
  std::optional<PreviousClip> last{};

  const ClipEntry* currentEntry() const { return hasCurrent ? &current : nullptr; }
};

}  // namespace emulator
