// An animation clip: the movement of the athlete's root (the point on the ground under him), and the frames
// in which the clip touches the ball. A frame is a simulator step of 0.1 s.
//
// All matches share the clip table, which never changes.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

#include "emulator/libs/Vec2.h"

namespace emulator {

// Index in the clip table
using ClipId = std::uint16_t;
inline constexpr ClipId noClip = 0xffff;

// Where the athlete is, as seen from another pose: metres to the right (x) and ahead (y), then the turn in
// radians, left turns positive.
struct ClipPose {
  Vec2 position;
  double rotation = 0;
};

struct ClipFrame {
  ClipPose pose;   // from the clip's start to this frame; the rotation stays within [-pi, pi]
  ClipPose delta;  // during this frame, in the athlete's own frame before it; the rotation is never wrapped
};

// Directions from `start` counter-clockwise to `end`; passes through +-pi when `end` is the smaller one.
struct AngleWindow {
  double start;
  double end;
  bool contains(double angle) const;
};
// A clip without a window fits every angle.
inline bool fits(const std::optional<AngleWindow>& window, double angle) {
  return !window || window->contains(angle);
}

enum class Foot : std::uint8_t { Any, Left, Right };

struct Clip {
  std::string_view name;  // also the name of the presentation's animation
  ClipId id = noClip;

  // In steps of 0.1 s
  std::int16_t time = 0;        // how long the clip plays; equals `transition`, but a copy may last longer
  std::int16_t transition = 0;  // the following clip starts here
  std::int16_t totalFrame = 0;  // frames up to here are blended into the following clip

  // Ball contacts; -1 if there are none. Contact 0 is at the start pose.
  std::int16_t firstTouch = -1;
  std::int16_t lastTouch = -1;
  Vec2 firstTouchBallPosition, lastTouchBallPosition;        // from the start pose
  Vec2 firstTouchBallOffset, lastTouchBallOffset;            // from the athlete's pose at the contact
  double firstTouchBallHeight = 0, lastTouchBallHeight = 0;  // m above the ground

  std::optional<AngleWindow> outAngle;  // where the clip can send the ball, from the facing at its start
  std::optional<AngleWindow> inAngle;   // where the ball may come from, from the facing at its start
  std::optional<AngleWindow> btAngle;  // break-through: from the way to the defender to the dribbler's facing
  ClipId crossDefense = noClip;        // break-through: how the beaten defender staggers
  double crossAngle = 0;

  std::uint8_t curveType = 0;  // 0 to 2, curve of the ball flight that the kick starts
  std::uint8_t saveIK = 0;     // 0 to 5, how the presentation reaches for a parried ball
  Foot foot = Foot::Any;       // kicking foot of a set piece

  std::span<const ClipFrame> frames;  // [0] is the start pose, then `totalFrame` frames

  bool hasBallTouch() const { return firstTouch >= 0; }

  // If a copy lasts longer than its frames, its last pose is held.
  const ClipPose& poseAt(int frame) const {
    return frames[std::min<std::size_t>(frame, frames.size() - 1)].pose;
  }
  const ClipPose& targetPose() const { return poseAt(transition); }
  const Vec2& targetPosition() const { return targetPose().position; }
  double targetRotation() const { return targetPose().rotation; }
};

}  // namespace emulator
