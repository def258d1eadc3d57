// How a clip is entered in the data files of `clips/`: its length, where it ends and where it touches the
// ball. The frames in between are worked out from that (ClipMotion.h).
//
//   Row("C_C046", 6, -0.025, 2.515).touch(4, 0.2, 2.04, 0.14, 0.35).outAngle(-0.524, 0.524)
//
// Frames are steps of 0.1 s since the clip's start, distances metres to the right and ahead of the start
// pose, angles radians with left turns positive.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"
#include "emulator/libs/SmallVec.h"

namespace emulator {

// The root in one frame of a recorded clip.
struct RecordedFrame {
  double x, y, rotation;
};

struct ClipRow {
  struct Touch {
    int frame;
    Vec2 ball;    // from the start pose
    Vec2 offset;  // from the athlete at that frame, which tells where he stands then
    double height;
  };
  struct Via {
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
  double turn = 0;  // within +-pi, as the facing at the end reads
  int spins = 0;    // full turns on top of that, left ones positive
  int overlap = 2;

  SmallVec<Touch, 2> touches;
  SmallVec<Via, 4> vias;
  SmallVec<Facing, 8> facings;
  std::optional<Vec2> enterSpeed, leaveSpeed;  // m/s, in the athlete's own frame; without them he runs evenly
  std::span<const RecordedFrame> recording;
  std::string_view mirrored;  // the clip of which this one is the mirror image

  std::optional<AngleWindow> inWindow, outWindow, btWindow;
  std::string_view stagger;
  double staggerAngle = 0;
  std::uint8_t curveType = 0, saveSlot = 0;
  Foot kickingFoot = Foot::Any;
};

// Writes a row. Each step returns the row, so that a line holds only what its clip has.
class Row : public ClipRow {
 public:
  constexpr Row(std::string_view clipName, int length, double endX, double endY, double endTurn = 0) {
    name = clipName, transition = length, target = {endX, endY}, turn = endTurn;
  }

  // Where the clip meets the ball; the second call is the last touch. On the ground unless a height is given.
  constexpr Row& touch(int frame, double ballX, double ballY, double offsetX, double offsetY,
                       double height = 0.11) {
    return touches.push_back({frame, {ballX, ballY}, {offsetX, offsetY}, height}), *this;
  }

  // Levers on the way in between: a point passed, a facing held, both at once, whole turns, and the speeds at
  // both ends. A point at the frame of a touch goes before what the ball's offset tells.
  constexpr Row& via(int frame, double x, double y) { return vias.push_back({frame, {x, y}}), *this; }
  constexpr Row& facing(int frame, double angle) { return facings.push_back({frame, angle}), *this; }
  constexpr Row& pose(int frame, double x, double y, double angle) {
    return via(frame, x, y).facing(frame, angle);
  }
  constexpr Row& enter(double ahead, double right = 0) { return enterSpeed = Vec2{right, ahead}, *this; }
  constexpr Row& leave(double ahead, double right = 0) { return leaveSpeed = Vec2{right, ahead}, *this; }
  constexpr Row& spin(int turns) { return spins = turns, *this; }

  // The following clip is blended in over one frame instead of two.
  constexpr Row& withShortOverlap() { return overlap = 1, *this; }
  // Every frame as it was recorded.
  constexpr Row& recorded(std::span<const RecordedFrame> frames) { return recording = frames, *this; }
  // He moves as in the other clip, with left and right changed; only where he ends is told by his own row.
  constexpr Row& mirrors(std::string_view clip) { return mirrored = clip, *this; }

  constexpr Row& inAngle(double start, double end) { return inWindow = AngleWindow{start, end}, *this; }
  constexpr Row& outAngle(double start, double end) { return outWindow = AngleWindow{start, end}, *this; }
  constexpr Row& btAngle(double start, double end) { return btWindow = AngleWindow{start, end}, *this; }
  constexpr Row& crossDefense(std::string_view clip, double angle) {
    return stagger = clip, staggerAngle = angle, *this;
  }
  constexpr Row& curve(std::uint8_t type) { return curveType = type, *this; }
  constexpr Row& foot(Foot which) { return kickingFoot = which, *this; }
  constexpr Row& saveIK(std::uint8_t slot) { return saveSlot = slot, *this; }
};

}  // namespace emulator
