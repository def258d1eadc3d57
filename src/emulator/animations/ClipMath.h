// Where a clip puts the athlete at a given time, how two clips blend into each other, and which turn suits.
// A frame is a number of steps of 0.1 s since the clip's start. Past its data a clip holds its last pose.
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

// The athlete's pose at a contact; the start pose for a clip without one.
ClipPose firstTouchPose(const Clip& clip);
ClipPose lastTouchPose(const Clip& clip);

bool isInAngleRange(double start, double end, double angle);

// The first turn that suits: `toward` leads from the body to the direction to face, `move` from there to the
// way of travel, both in quarter turns. Null when no turn is needed.
const TurnRow* findTurn(double toward, double move);

// Steps of 0.1 s that it takes to turn towards a ball before catching it; 0 when no turn is needed.
int catchTurnTime(double toward);

// How a clip of the movement tables moves: its first turn row, else its first non-turn row.
struct ClipMove {
  MoveType moveType;
  double speedMin;
};
std::optional<ClipMove> findMove(ClipId clip);

}  // namespace emulator
