// Computes how a clip moves and turns an athlete, and finds the rows of `MoveTables.h` for a turn or a clip.
#pragma once

#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/MoveTables.h"

namespace emulator {

ClipPose lerp(const Clip& clip, int frame);       // relative to the clip's start
ClipPose lerpDelta(const Clip& clip, int frame);  // relative to the frame before

// Returns the pose at the end of `next`, relative to the end of `previous`.
ClipPose calcTransitionTarget(const Clip& previous, const Clip& next);

ClipPose firstTouchPose(const Clip& clip);
ClipPose lastTouchPose(const Clip& clip);

bool isInAngleRange(double start, double end, double angle);

const TurnRow* findTurnRow(double towardPseudoAngle, double movePseudoAngle);  // null if he needn't turn
int framesToTurn(double towardPseudoAngle);

struct ClipMove {
  MoveType moveType;
  double speedMin;
};
std::optional<ClipMove> findMove(ClipId clip);

}  // namespace emulator
