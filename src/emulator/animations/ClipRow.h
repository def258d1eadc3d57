// The format of the clips in `clips/`, for example:
//
//   Row("C_C046", 6, -0.025, 2.515).touch(4, 0.2, 2.04, 0.14, 0.35).outAngle(-0.524, 0.524)
//
// Frames last 0.1 s. Positions are in metres: x to the right of the start, y ahead of it. Angles are in
// radians, and left turns are positive.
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
    Vec2 offset;  // from the athlete to the ball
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
  int transition = 0;  // the frame in which the next clip starts
  Vec2 target;
  double turn = 0;
  int spins = 0;    // full turns to the left, in addition to `turn`
  int overlap = 2;  // frames after `transition`, which are mixed with the next clip

  FixedVec<Touch, 2> touches;
  FixedVec<Waypoint, 4> waypoints;
  FixedVec<Facing, 8> facings;
  std::optional<Vec2> entryVelocity, exitVelocity;  // m/s: {to his right, ahead}
  std::span<const RecordedFrame> recording;
  std::string_view mirrored;

  std::optional<AngleRange> incomingBallAngles, outgoingBallAngles;
  std::uint8_t curveType = 0, savingLimb = 0;  // see `Clip::curveType` and `Clip::saveIK`
  Foot kickingFoot = Foot::Any;
};

class Row : public ClipRow {
 public:
  constexpr Row(std::string_view clipName, int length, double endX, double endY, double endTurn = 0) {
    name = clipName, transition = length, target = {endX, endY}, turn = endTurn;
  }

  // Sets the first touch of the ball. A second call sets the last touch.
  constexpr Row& touch(int frame, double ballX, double ballY, double offsetX, double offsetY,
                       double height = 0.11) {
    return touches.push_back({frame, {ballX, ballY}, {offsetX, offsetY}, height}), *this;
  }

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
  // Mirrors the movement of `clip`. The end pose and the touches still come from this row.
  constexpr Row& mirrors(std::string_view clip) { return mirrored = clip, *this; }

  constexpr Row& inAngle(double start, double end) {
    return incomingBallAngles = AngleRange{start, end}, *this;
  }
  constexpr Row& outAngle(double start, double end) {
    return outgoingBallAngles = AngleRange{start, end}, *this;
  }
  constexpr Row& curve(std::uint8_t type) { return curveType = type, *this; }
  constexpr Row& foot(Foot side) { return kickingFoot = side, *this; }
  constexpr Row& saveIK(std::uint8_t limb) { return savingLimb = limb, *this; }
};

}  // namespace emulator
