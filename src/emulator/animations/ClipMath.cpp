/*
 * Works out poses within a clip and across the join of two clips, and searches the turn and move
 * tables by angle or by clip. Poses inside a clip are read from its frames, whereas the pose after
 * a transition is built up from the frame deltas of both clips. What is derived from the tables is
 * computed on first use and then kept.
 */
#include "emulator/animations/ClipMath.h"

#include <algorithm>
#include <vector>

#include "emulator/animations/ClipTable.h"

namespace emulator {
namespace {

constexpr ClipPose blend(const ClipPose& a, const ClipPose& b, double weightOfB) {
  return {a.position * (1 - weightOfB) + b.position * weightOfB,
          a.rotation * (1 - weightOfB) + b.rotation * weightOfB};
}

constexpr bool isInRange(double value, double min, double max) {
  return num::le(min, value) && num::le(value, max);
}

ClipPose touchPose(const Clip& clip, int frame) { return frame > 0 ? clip.frames[frame].pose : ClipPose{}; }

bool isAhead(double towardPseudoAngle) {
  static const double minTurn = [] {
    double smallest = 2;
    for (const TurnRow& row : turnAnimationConfig())
      smallest = std::min({smallest, std::abs(row.toward.min), std::abs(row.toward.max)});
    return smallest;
  }();
  return std::abs(towardPseudoAngle) < minTurn;
}

}  // namespace

ClipPose lerp(const Clip& clip, int frame) { return clip.poseAt(std::clamp<int>(frame, 0, clip.totalFrame)); }

// Outside the clip the delta is zero, not that of the nearest frame, so a clip that has run out
// adds no movement to a mix.
ClipPose lerpDelta(const Clip& clip, int frame) {
  const int last = std::min<int>(clip.totalFrame, int(clip.frames.size()) - 1);
  return frame <= 0 || frame > last ? ClipPose{} : clip.frames[frame].delta;
}

ClipPose calcTransitionTarget(const Clip& previous, const Clip& next) {
  const int overlap = previous.totalFrame - previous.transition;
  ClipPose pose;
  const auto advance = [&](Vec2 move, double turn) {
    // Deltas are relative to the heading before the step, so the move is rotated before the turn
    // is added.
    pose.position += rotate(move, pose.rotation);
    pose.rotation += turn;
  };
  // While the clips overlap, each step is a mixture of both, with more and more of `next`.
  for (int i = 1; i <= overlap; ++i) {
    // The weight is taken at the middle of each step: an overlap of 2 gives `next` 0.25 and then
    // 0.75.
    const ClipPose step = blend(lerpDelta(previous, previous.transition + i), lerpDelta(next, i),
                                (2 * i - 1) / (2.0 * overlap));
    advance(step.position, step.rotation);
  }
  const ClipPose &from = next.poseAt(overlap), &to = next.targetPose();
  // The rest of `next` keeps its shape and is only turned to fit the heading reached in the mix.
  pose.position += rotate(to.position - from.position, pose.rotation - from.rotation);
  pose.rotation += to.rotation - from.rotation;
  return pose;
}

ClipPose firstTouchPose(const Clip& clip) { return touchPose(clip, clip.firstTouch); }
ClipPose lastTouchPose(const Clip& clip) { return touchPose(clip, clip.lastTouch); }

// Handles ranges that cross ±π. From 3 to -3, `end` becomes 3.283 and an angle of -3.1 becomes
// 3.183, which is inside.
bool isInAngleRange(double start, double end, double angle) {
  if (num::lt(end, start)) end += 2 * num::pi;
  if (num::lt(angle, start)) angle += 2 * num::pi;
  return isInRange(angle, start, end);
}

bool AngleRange::contains(double angle) const { return isInAngleRange(start, end, angle); }

const TurnRow* findTurnRow(double towardPseudoAngle, double movePseudoAngle) {
  if (isAhead(towardPseudoAngle)) return nullptr;
  for (const TurnRow& row : turnAnimationConfig()) {
    if (row.toward.contains(towardPseudoAngle) && row.move.contains(movePseudoAngle)) return &row;
  }
  return nullptr;
}

int framesToTurn(double towardPseudoAngle) {
  if (isAhead(towardPseudoAngle)) return 0;
  for (const TurnRow& row : turnAnimationConfig())
    if (row.toward.contains(towardPseudoAngle)) return clip(row.clip).time;
  return 0;
}

std::optional<ClipMove> findMove(ClipId clip) {
  static const auto moves = [] {
    std::vector<std::optional<ClipMove>> result(allClips().size());
    const auto add = [&](ClipId id, ClipMove move) {
      // The first row for a clip wins, so a turn row takes precedence over a non-turn row.
      if (!result[id]) result[id] = move;
    };
    for (const TurnRow& row : turnAnimationConfig()) add(row.clip, {row.moveType, 0});
    for (const MoveRow& row : nonTurnAnimationConfig()) add(row.clip, {row.moveType, row.speedMin});
    return result;
  }();
  return moves[clip];
}

}  // namespace emulator
