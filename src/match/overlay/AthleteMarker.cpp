#include "match/overlay/AthleteMarker.h"

#include "match/coregame/OnScreen.h"

namespace club::match {

void AthleteMarker::lateUpdate() { position = projectToScreen(match_.playback.camera, match_.headOf(slot_)); }

bool AthleteMarker::isInSight() const {
  const playback::Vec3 viewportPoint = match_.playback.camera.project(match_.headOf(slot_));
  return viewportPoint.x > 0 && viewportPoint.x < 1 && viewportPoint.y > 0 && viewportPoint.y < 1 &&
         viewportPoint.z > 0;
}

void PlayerSkillIcon::showSkillIcon(const std::string& name, double showTime) {
  icon->sprite = "Assets/MorvaneRes/Game/UI/Common/Skill/Image/" + name + ".png";
  alpha = 1;
  show();
  fadeAnimation_ = run(fadeOutAfter(showTime));
}

Task<> PlayerSkillIcon::fadeOutAfter(double time) {
  constexpr double fadeTime = 0.5;  // in seconds
  co_await seconds(time, Clock::Real);
  co_await tween(*this, fadeTime, Ease::Linear).withClock(Clock::Real).to(alpha, 0);
  hide();
}

void PlayerSkillIcon::lateUpdate() {
  AthleteMarker::lateUpdate();
  icon->show(isInSight());
}

}  // namespace club::match
