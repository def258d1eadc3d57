// The match's camera, with a queue of moves. It uses real time, so it also moves while the match is slow or
// paused.
#pragma once

#include <algorithm>
#include <deque>

#include "playback/Ground.h"

namespace club::playback {

inline constexpr double usualFieldOfView = 18;  // vertical, in degrees

struct CameraMove {
  Vec3 fromPosition, toPosition;
  Vec3 fromLookAt, toLookAt;
  double duration = 0;
  double fieldOfView = usualFieldOfView;
};

struct WorldCamera {
  Vec3 position{-50, 14, 0}, lookAt;
  double fieldOfView = usualFieldOfView;
  double aspect = 16.0 / 9;

  std::deque<CameraMove> queuedMoves;
  CameraMove move;
  double elapsed = 0;
  bool isMoving = false;
  bool isMoveOpenEnded = false;
  bool isShaking = false;  // the engine shakes the picture

  void enqueue(const CameraMove& next) { queuedMoves.push_back(next); }
  void start(const CameraMove& newMove);           // clears the queue
  void startOpenEnded(const CameraMove& newMove);  // callers may change `move` afterwards
  void place(Vec3 newPosition, Vec3 newTarget);
  void reset();
  Vec3 destination() const { return isMoving ? move.toPosition : position; }
  double progress() const { return elapsed / std::max(move.duration, tolerance); }

  void advance(double realSeconds);

  // Returns a position on the screen, from (0, 0) at the bottom left to (1, 1) at the top right. `z` is the
  // distance in front of the camera.
  Vec3 project(Vec3 point) const;
  Vec3 rayDirection(double x, double y) const;

 private:
  struct Axes {
    Vec3 ahead, right, up;
  };
  Axes axes() const;
  double halfHeightPerMetre() const { return std::tan(fieldOfView / 2 / degrees); }
};

}  // namespace club::playback
