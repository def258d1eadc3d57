// Computes poses during a clip, the blend between two clips, and turns. Frames are steps of 0.1 s since the
// clip's start.
#pragma once

#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/MoveTables.h"

namespace emulator {

// Returns the pose at the frame, relative to the clip's start.
ClipPose lerp(const Clip& clip, int frame);

// Returns the movement relative to the previous frame's pose.
ClipPose lerpDelta(const Clip& clip, int frame);

// Returns the end of `next` relative to the end of `previous`, including the blend.
ClipPose calcTransitionTarget(const Clip& previous, const Clip& next);

// Return the start pose if the clip has no ball contact.
ClipPose firstTouchPose(const Clip& clip);
ClipPose lastTouchPose(const Clip& clip);

bool isInAngleRange(double start, double end, double angle);

// `toward` is the angle from where the athlete faces to where he wants to face, and `move` from there to the
// direction of travel, both as `quarterTurns`. Returns null if no turn is needed.
const TurnRow* findTurnRow(double toward, double move);

// Returns steps of 0.1 s, or 0 if no turn is needed.
int framesToFaceBall(double toward);

// Data from the clip's row in the table of turns, or else in the table of runs
struct ClipMove {
  MoveType moveType;
  double speedMin;
};
std::optional<ClipMove> findMove(ClipId clip);

}  // namespace emulator
