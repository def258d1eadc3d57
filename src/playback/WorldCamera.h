// The camera of the match: where it stands, where it looks, and the moves that it still has to make. It runs
// on real time, so it moves also while the match is slowed down or stands.
#pragma once

#include <algorithm>
#include <deque>

#include "playback/Ground.h"

namespace club::playback {

struct CameraMove {
  Vec3 fromPosition, toPosition;
  Vec3 fromLookAt, toLookAt;
  double duration = 0;
  double fieldOfView = 18;  // vertical, degrees
  double rotationSpeed = 0;
};

struct WorldCamera {
  Vec3 position{-50, 14, 0}, lookAt;
  double fieldOfView = 18;
  double aspect = 16.0 / 9;

  std::deque<CameraMove> waiting;
  CameraMove move;   // the running one, or the last
  double moved = 0;  // s since it began
  bool isMoving = false;
  bool isFollowingPlayer = false;  // the move may still be given another end, even when it is there
  bool isShaking = false;

  void enqueue(const CameraMove& next) { waiting.push_back(next); }
  void start(const CameraMove& now);   // at once, in the place of all others
  void follow(const CameraMove& now);  // likewise, and stays with the player
  void place(Vec3 at, Vec3 towards);
  void reset();  // stands still, with nothing to do
  Vec3 destination() const { return isMoving ? move.toPosition : position; }
  // Of the last move: 1 at its end, and more the longer it is over.
  double progress() const { return moved / std::max(move.duration, tolerance); }

  void advance(double realSeconds);

  // Where on the screen a point shows: x and y from 0 (left, bottom) to 1, z how far ahead it lies.
  Vec3 project(Vec3 point) const;
  // And the other way round: in which direction such a point of the screen lies.
  Vec3 directionOf(double x, double y) const;

 private:
  struct Axes {
    Vec3 ahead, right, up;
  };
  Axes axes() const;
  double halfHeight() const { return std::tan(fieldOfView / 2 / degrees); }  // of what it sees 1 m away
};

}  // namespace club::playback
