// A clip that an athlete plays or will play.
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

// What a clip is played for: the list that it was chosen from, or one of the purposes that have no list.
enum class ClipLabel : std::uint8_t {
  Save = static_cast<std::uint8_t>(Tag::Count),
  BreakThrough,
  LargeStepDribbleCatch,
  None,
};
constexpr ClipLabel label(Tag tag) { return static_cast<ClipLabel>(tag); }

// A clip and the direction in which the body starts it.
struct ClipStart {
  const Clip* clip = nullptr;
  Vec2 startBodyDirection{};
};

// Movement that the orders to run and turn work out frame by frame; the clip only names what is shown.
struct AutoMotion {
  double speed = 0;  // m/s
  MoveType moveType = MoveType::None;
  double originalAngleDiff = 0, remainAngleDiff = 0;  // turn still owed beyond the clip's own
  double animationAngle = 0;                          // the clip's own turn
  bool isSmoothMotion = false;                        // along a circle:
  Vec2 circleCenter{};
  bool isLeftSide = false;
  double radius = 0;
};

struct ClipEntry {
  const Clip* clip = nullptr;
  Time time =
      0;  // how long it holds the queue: the clip's own time, unless it was stretched to wait for something
  ClipLabel label = ClipLabel::None;
  bool hasBall = false;            // ball touches are sent to the host
  bool uninterruptible = false;    // only a forced stop ends it
  bool disableTransition = false;  // doesn't blend with its predecessor
  bool isDribble = false;
  bool isAutoMotion = false;
  AutoMotion motion{};

  bool hasStarted = false;  // it is, or was, the athlete's present clip
  Time startTime = 0;
  Vec2 startPosition{}, startBodyDirection{};    // as planned
  Vec2 targetPosition{}, targetBodyDirection{};  // planned pose at its end
  double transitionDuration = 0;                 // share of it that blends with its predecessor; for the host
};

// What is still needed of a clip while it blends into its follower.
struct PreviousClip {
  const Clip* clip = nullptr;
  Time startTime = 0;
  int transitionFrame = 0;  // frames that blend
  bool isAutoMotion = false;
  MoveType moveType = MoveType::None;
  double speed = 0;
};

struct ClipQueue {
  SmallVec<ClipEntry, 4> queue{};

  // Being played. It stays current after it has left the queue, until another one takes over.
  ClipEntry current;
  bool hasCurrent = false;
  std::optional<PreviousClip> last{};

  const ClipEntry* currentEntry() const { return hasCurrent ? &current : nullptr; }
};

}  // namespace emulator
