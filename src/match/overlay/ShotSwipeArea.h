// Turns a swipe into a shot with the same direction and curve.
#pragma once

#include <functional>

#include "core/Callback.h"
#include "emulator/state/MatchRecord.h"
#include "host/View.h"
#include "playback/WorldCamera.h"
#include "tessel/control/SwipeArea.h"

namespace club::match {

class ShotSwipeArea : public View, public SwipeArea {
 public:
  ShotSwipeArea(const playback::WorldCamera& camera, const playback::Vec3& ball)
      : camera_(camera), ball_(ball) {
    hide();
  }

  void open(playback::Vec3 goal);
  Callback<emulator::AimedShot> onShot;
  std::function<std::string(playback::Vec3 target)> hintFor;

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

  std::optional<playback::Vec3> worldPointAtZ(Vec2 screenPoint, double z) const;
  std::optional<playback::Vec3> rollingShotTarget(playback::Vec3 ball, playback::Vec3 pointBelowGround) const;
};

}  // namespace club::match
