// An animation clip: how the athlete moves across the pitch, and when he touches the ball. Each frame lasts
// 0.1 s.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

#include "emulator/libs/Vec2.h"

namespace emulator {

using ClipId = std::uint16_t;

// Relative to another pose: `position` in metres (x to the right, y ahead), `rotation` in radians to the left
struct ClipPose {
  Vec2 position;
  double rotation = 0;
};

struct ClipFrame {
  ClipPose pose;   // relative to the clip's start; the rotation stays within [-pi, pi]
  ClipPose delta;  // relative to the frame before
};

// The angles from `start` counter-clockwise to `end`
struct AngleRange {
  double start;
  double end;
  bool contains(double angle) const;
};
inline bool fits(const std::optional<AngleRange>& window, double angle) {
  return !window || window->contains(angle);
}

enum class Foot : std::uint8_t { Any, Left, Right };

struct Clip {
  std::string_view name;
  ClipId id = 0;

  std::int16_t time = 0;        // duration in frames, without the blend into the next clip
  std::int16_t transition = 0;  // the frame in which the next clip starts
  std::int16_t totalFrame = 0;  // the frame in which the blend into the next clip ends

  std::int16_t firstTouch = -1;
  std::int16_t lastTouch = -1;
  Vec2 firstTouchBallPosition, lastTouchBallPosition;  // relative to the start pose
  Vec2 firstTouchBallOffset, lastTouchBallOffset;      // relative to the athlete at the touch
  double firstTouchBallHeight = 0, lastTouchBallHeight = 0;

  std::optional<AngleRange> outAngle;  // directions in which the ball can leave, relative to the start pose
  std::optional<AngleRange> inAngle;   // directions from which the ball can come, relative to the start pose

  std::uint8_t curveType = 0;  // how a high ball bends: 0 not at all, 1 inwards, 2 outwards
  std::uint8_t saveIK = 0;     // limb that touches the ball; see GoalkeeperSaves.cpp
  Foot foot = Foot::Any;

  std::span<const ClipFrame> frames;  // the start pose, followed by `totalFrame` frames

  bool hasBallTouch() const { return firstTouch >= 0; }

  const ClipPose& poseAt(int frame) const {
    return frames[std::min<std::size_t>(frame, frames.size() - 1)].pose;
  }
  const ClipPose& targetPose() const { return poseAt(transition); }
  const Vec2& targetPosition() const { return targetPose().position; }
  double targetRotation() const { return targetPose().rotation; }
};

}  // namespace emulator
