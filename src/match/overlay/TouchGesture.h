// The finger shoots: it draws the way of the ball over the pitch, from the ball to the goal. Where it lets go
// is the target; the ball bends as its way does, and is as fast as it.
#pragma once

#include <functional>

#include "core/Callback.h"
#include "emulator/state/MatchRecord.h"
#include "host/View.h"
#include "match/overlay/Strokes.h"
#include "playback/WorldCamera.h"

namespace club::match {

class TouchGesture : public View, public StrokeSurface {
 public:
  // Both as they are when it shoots
  TouchGesture(const playback::WorldCamera& camera, const playback::Vec3& ball)
      : camera_(camera), ball_(ball) {
    hide();
  }

  void open(playback::Vec3 target);  // the goal that it lies in is the one to shoot at
  Callback<emulator::TouchShot> struck;
  std::function<std::string(playback::Vec3 target)> ahead;  // for who can't see it; or null

  std::vector<Stroke> strokes() const override;

  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override { path_.push_back(event.position); }
  void onEndDrag(const PointerEvent&) override;

 private:
  const playback::WorldCamera& camera_;
  const playback::Vec3& ball_;
  double goalZ_ = 0;
  std::vector<Vec2> path_;
  double startedAt_ = 0;  // real time, s

  std::optional<playback::Vec3> pointBehind(Vec2 onScreen, double z) const;
  std::optional<playback::Vec3> alongGrass(playback::Vec3 ball, playback::Vec3 below) const;
};

}  // namespace club::match
