// Turns a swipe into a shot that goes where the swipe ends. The ball curves like the swipe, and a quicker
// swipe makes it fly faster.
#pragma once

#include <functional>

#include "core/Callback.h"
#include "emulator/state/MatchRecord.h"
#include "host/View.h"
#include "match/overlay/Swipes.h"
#include "playback/WorldCamera.h"

namespace club::match {

class TouchGesture : public View, public SwipeArea {
 public:
  // Keeps references, because the camera and the ball move until the shot
  TouchGesture(const playback::WorldCamera& camera, const playback::Vec3& ball)
      : camera_(camera), ball_(ball) {
    hide();
  }

  void open(playback::Vec3 target);  // accepts shots at the goal on the target's side of the pitch
  Callback<emulator::AimedShot> struck;
  // Describes what blocks the way to a target, for players who can't see the pitch. May be empty.
  std::function<std::string(playback::Vec3 target)> ahead;

  std::vector<Swipe> swipes() const override;

  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override { path_.push_back(event.position); }
  void onEndDrag(const PointerEvent&) override;

 private:
  const playback::WorldCamera& camera_;
  const playback::Vec3& ball_;
  double goalZ_ = 0;
  std::vector<Vec2> path_;
  double startedAt_ = 0;

  std::optional<playback::Vec3> worldPointAtZ(Vec2 onScreen, double z) const;
  std::optional<playback::Vec3> rollingShotTarget(playback::Vec3 ball, playback::Vec3 below) const;
};

}  // namespace club::match
