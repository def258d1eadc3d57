#include "match/overlay/OptionButton.h"

#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "match/coregame/OnScreen.h"

namespace club::match {

void OptionButton::showSkill(const std::string& skillId) {
  const bool hasSkill = !skillId.empty();
  image->show(!hasSkill);
  skillImage->show(hasSkill);
  skillName->show(hasSkill);
  skillImage->sprite = hasSkill ? getMatchSkillIcon(skillId) : "";
  skillName->set(tables()["Skills"][skillId]["skillName"]);
}

void OptionButton::follow(const playback::WorldCamera& camera) {
  const Vec2 target = projectToScreen(camera, targetPoint());
  position = {target.x, target.y + pixelsAboveTarget};
  if (!edgeMarker) return;
  const Vec2 edgePoint = clampToScreen(position, width);
  edgeMarker->position = {edgePoint.x - position.x, edgePoint.y - position.y};
  edgeMarker->show(!isOnScreen(position));
}

bool OptionButton::covers(const OptionButton& button) const {
  return std::abs(position.x - button.position.x) < width && std::abs(position.y - button.position.y) < width;
}

}  // namespace club::match
