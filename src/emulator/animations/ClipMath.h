// Computes an athlete's pose in each frame of a clip, and finds the clips that turn him. Frames last 0.1 s.
#pragma once

#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/MoveTables.h"

namespace emulator {

ClipPose lerp(const Clip& clip, int frame);

ClipPose lerpDelta(const Clip& clip, int frame);

// Returns the pose at the end of `next`, relative to the end of `previous`. Includes the blend between them.
ClipPose calcTransitionTarget(const Clip& previous, const Clip& next);

ClipPose firstTouchPose(const Clip& clip);
ClipPose lastTouchPose(const Clip& clip);

bool isInAngleRange(double start, double end, double angle);

// Both angles are `pseudoAngle`s. Returns null if no turn is needed.
const TurnRow* findTurnRow(double toward, double move);

// Returns the number of frames that the turn takes, or 0 if none is needed.
int framesToTurn(double toward);

struct ClipMove {
  MoveType moveType;
  double speedMin;
};
std::optional<ClipMove> findMove(ClipId clip);

}  // namespace emulator
