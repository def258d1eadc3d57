#include "match/overlay/BuffItem.h"

#include <cmath>

#include "game/AssetFinder.h"
#include "libs/Text.h"

namespace club::match {

void BuffItem::fill(const std::string& skillId, double value, int times) {
  image->spriteOverride = getMatchSkillIcon(skillId);
  valueText->set(shouldShowBuff(skillId, value)
                     ? format("%c%.0f%%", value < 0 ? '-' : '+', std::round(std::abs(value) * 100))
                     : "");
  valueText->color = value < 0 ? lossColor : gainColor;
  count->show(times != 1);
  countText->set(times);
}

}  // namespace club::match
