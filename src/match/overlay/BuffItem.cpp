#include "match/overlay/BuffItem.h"

#include <cmath>

#include "libs/Text.h"
#include "ui/common/AssetFinder.h"

namespace club::match {
namespace {

constexpr Color gain{144 / 255.0, 243 / 255.0, 38 / 255.0}, loss{1, 42 / 255.0, 78 / 255.0};
constexpr std::string_view tightMarking = "A08";  // matters although it changes no ability by itself

}  // namespace

void BuffItem::fill(const std::string& skillId, double value, int times) {
  image->overrideSprite = getMatchSkillIcon(skillId);
  const bool saysNothing = value == 0 && skillId != tightMarking;
  valueText->set(saysNothing ? ""
                             : format("%c%.0f%%", value < 0 ? '-' : '+', std::round(std::abs(value) * 100)));
  valueText->color = value < 0 ? loss : gain;
  count->show(times != 1);
  countText->set(times);
}

}  // namespace club::match
