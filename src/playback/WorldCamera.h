// The camera of the match: its position, its direction, and its queue of moves. The camera uses real time, so
// it also moves while the match is slow or paused.
#pragma once

#include <algorithm>
#include <deque>

#include "playback/Ground.h"

namespace club::playback {

struct CameraMove {
  Vec3 fromPosition, toPosition;
  Vec3 fromLookAt, toLookAt;
  double duration = 0;
  double fieldOfView = 18;  // vertical, in degrees
  double rotationSpeed = 0;
};

struct WorldCamera {
  Vec3 position{-50, 14, 0}, lookAt;
  double fieldOfView = 18;
  double aspect = 16.0 / 9;

  std::deque<CameraMove> waiting;
  CameraMove move;   // the current move, or the last one if the camera isn't moving
  double moved = 0;  // seconds since the move began
  bool isMoving = false;
  // True while the target may still change, even if the camera has already reached the target
  bool isFollowingTarget = false;
  bool isShaking = false;

  void enqueue(const CameraMove& next) { waiting.push_back(next); }
  void start(const CameraMove& now);   // starts immediately and cancels all other moves
  void follow(const CameraMove& now);  // like `start`, but the target can still change
  void place(Vec3 at, Vec3 towards);
  void reset();  // stops the camera and cancels all moves
  Vec3 destination() const { return isMoving ? move.toPosition : position; }
  // Returns the progress of the current or last move: 1 at its end, and more afterwards
  double progress() const { return moved / std::max(move.duration, tolerance); }

  void advance(double realSeconds);

  // Returns where a point of the pitch appears on the screen. x and y go from 0 (left, bottom) to 1, and z is
  // the point's distance in front of the camera.
  Vec3 project(Vec3 point) const;
  // Returns the direction from the camera to a position on the screen.
  Vec3 rayDirection(double x, double y) const;

 private:
  struct Axes {
    Vec3 ahead, right, up;
  };
  Axes axes() const;
  // Returns half the height of the picture at a distance of 1 m
  double halfHeight() const { return std::tan(fieldOfView / 2 / degrees); }
};

}  // namespace club::playback
