// Computes the athlete's pose during a clip, the blend between two clips, and the turn that an athlete needs.
// Frames are steps of 0.1 s since the clip's start. After its last frame, a clip holds its last pose.
#pragma once

#include <optional>

#include "emulator/animations/Clip.h"
#include "emulator/animations/MoveTables.h"

namespace emulator {

// Returns the pose at the frame, relative to the clip's start.
ClipPose lerp(const Clip& clip, int frame);

// Returns the movement since the previous frame, relative to the pose in that frame.
ClipPose lerpDelta(const Clip& clip, int frame);

// Returns the end of the next clip relative to the end of the previous clip. Includes the blend between the
// clips.
ClipPose calcTransitionTarget(const Clip& previous, const Clip& next);

// Return the athlete's pose at a ball contact, or the start pose without a contact.
ClipPose firstTouchPose(const Clip& clip);
ClipPose lastTouchPose(const Clip& clip);

bool isInAngleRange(double start, double end, double angle);

// Returns the first suitable turn, or null if no turn is needed. `toward` is the angle from the body's
// direction to the viewing direction. `move` is the angle from the viewing direction to the direction of
// travel. Both are in quarter turns.
const TurnRow* findTurnRow(double toward, double move);

// Returns the time in steps of 0.1 s that the athlete needs to turn to the ball, or 0 if no turn is needed.
int framesToFaceBall(double toward);

// The type and the minimum speed of a clip in the tables of turns and runs. If both tables contain the clip,
// the table of turns is used.
struct ClipMove {
  MoveType moveType;
  double speedMin;
};
std::optional<ClipMove> findMove(ClipId clip);

}  // namespace emulator
