// The format of the clips in `clips/`: length, end position and ball contacts. ClipMotion.h computes all
// frames from these.
//
//   Row("C_C046", 6, -0.025, 2.515).touch(4, 0.2, 2.04, 0.14, 0.35).outAngle(-0.524, 0.524)
//
// Frames are 0.1 s apart, counted from the clip's start. Positions are metres to the right and ahead of the
// start pose. Angles are in radians, and left turns are positive.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"
#include "emulator/libs/FixedVec.h"

namespace emulator {

struct RecordedFrame {
  double x, y, rotation;
};

struct ClipRow {
  struct Touch {
    int frame;
    Vec2 ball;
    Vec2 offset;  // from the athlete to the ball; determines his position in this frame
    double height;
  };
  struct Waypoint {
    int frame;
    Vec2 position;
  };
  struct Facing {
    int frame;
    double angle;
  };

  std::string_view name;
  int transition = 0;
  Vec2 target;
  double turn = 0;
  int spins = 0;  // additional full turns; left turns are positive
  int overlap = 2;

  FixedVec<Touch, 2> touches;
  FixedVec<Waypoint, 4> waypoints;
  FixedVec<Facing, 8> facings;
  std::optional<Vec2> entryVelocity, exitVelocity;  // m/s, relative to the athlete
  std::span<const RecordedFrame> recording;
  std::string_view mirrored;

  std::optional<AngleRange> incomingBallAngles, outgoingBallAngles, breakThroughAngles;
  std::string_view stagger;
  double staggerAngle = 0;
  std::uint8_t curveType = 0, saveSlot = 0;
  Foot kickingFoot = Foot::Any;
};

class Row : public ClipRow {
 public:
  constexpr Row(std::string_view clipName, int length, double endX, double endY, double endTurn = 0) {
    name = clipName, transition = length, target = {endX, endY}, turn = endTurn;
  }

  // Adds the first ball contact. A second call adds the last one. By default, the ball is on the ground.
  constexpr Row& touch(int frame, double ballX, double ballY, double offsetX, double offsetY,
                       double height = 0.11) {
    return touches.push_back({frame, {ballX, ballY}, {offsetX, offsetY}, height}), *this;
  }

  // These refine the athlete's path. A position given here overrides the one derived from a ball contact in
  // the same frame.
  constexpr Row& via(int frame, double x, double y) { return waypoints.push_back({frame, {x, y}}), *this; }
  constexpr Row& facing(int frame, double angle) { return facings.push_back({frame, angle}), *this; }
  constexpr Row& pose(int frame, double x, double y, double angle) {
    return via(frame, x, y).facing(frame, angle);
  }
  constexpr Row& enter(double ahead, double right = 0) { return entryVelocity = Vec2{right, ahead}, *this; }
  constexpr Row& leave(double ahead, double right = 0) { return exitVelocity = Vec2{right, ahead}, *this; }
  constexpr Row& spin(int turns) { return spins = turns, *this; }

  constexpr Row& withShortOverlap() { return overlap = 1, *this; }
  constexpr Row& recorded(std::span<const RecordedFrame> frames) { return recording = frames, *this; }
  // Mirrors the movement of `clip`. The end pose and the ball contacts still come from this row.
  constexpr Row& mirrors(std::string_view clip) { return mirrored = clip, *this; }

  constexpr Row& inAngle(double start, double end) {
    return incomingBallAngles = AngleRange{start, end}, *this;
  }
  constexpr Row& outAngle(double start, double end) {
    return outgoingBallAngles = AngleRange{start, end}, *this;
  }
  constexpr Row& btAngle(double start, double end) {
    return breakThroughAngles = AngleRange{start, end}, *this;
  }
  constexpr Row& crossDefense(std::string_view clip, double angle) {
    return stagger = clip, staggerAngle = angle, *this;
  }
  constexpr Row& curve(std::uint8_t type) { return curveType = type, *this; }
  constexpr Row& foot(Foot which) { return kickingFoot = which, *this; }
  constexpr Row& saveIK(std::uint8_t slot) { return saveSlot = slot, *this; }
};

}  // namespace emulator
