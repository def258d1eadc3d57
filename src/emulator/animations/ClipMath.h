// Computes the athlete's pose during a clip, the blend between two clips, and the suitable turn. Frames are
// steps of 0.1 s since the clip's start. After its last frame, a clip holds its last pose.
#pragma once

#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/MoveTables.h"

namespace emulator {

// The pose at the frame, from the clip's start.
ClipPose lerp(const Clip& clip, int frame);

// The move during the frame, in the athlete's own frame before it.
ClipPose lerpDelta(const Clip& clip, int frame);

// The follower's pose at its transition, from the previous clip's pose at its own transition.
ClipPose calcTransitionTarget(const Clip& previous, const Clip& next);

// The athlete's pose at a ball contact, or the start pose without a contact
ClipPose firstTouchPose(const Clip& clip);
ClipPose lastTouchPose(const Clip& clip);

bool isInAngleRange(double start, double end, double angle);

// Returns the first suitable turn, or null if no turn is needed. `toward` is the angle from the body to the
// direction to face, and `move` is the angle from there to the direction of travel, both in quarter turns.
const TurnRow* findTurn(double toward, double move);

// The time in steps of 0.1 s that the athlete needs to turn to the ball before receiving it; 0 if no turn is
// needed
int catchTurnTime(double toward);

// The movement of a clip in the movement tables: its first turn row, or else its first other row
struct ClipMove {
  MoveType moveType;
  double speedMin;
};
std::optional<ClipMove> findMove(ClipId clip);

}  // namespace emulator
