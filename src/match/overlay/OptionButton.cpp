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
  const Vec2 over = projectToScreen(camera, place());
  position = {over.x, over.y + heightAboveTarget};
  if (!edgeMarker) return;
  const Vec2 sign = clampToScreen(position, width);
  edgeMarker->position = {sign.x - position.x, sign.y - position.y};
  edgeMarker->show(!isOnScreen(position));
}

bool OptionButton::covers(const OptionButton& other) const {
  return std::abs(position.x - other.position.x) < width && std::abs(position.y - other.position.y) < width;
}

}  // namespace club::match
