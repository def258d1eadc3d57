#include "features/grounds/Technology.h"

#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/card/SkillItemModel.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/control/refill.h"

namespace club::grounds {

std::string weakenedAbilityNames(const GrassOrWeatherPenalty& effect) {
  std::vector<std::string> names;
  for (const Value& id : effect.skills.items()) names.push_back(SkillItemModel::fromId(id).getName());
  for (const Value& attribute : effect.attributes.items()) names.push_back(trans(attribute.text()));
  return join(names, "、");  // all languages use this separator here
}

std::string penaltyAmountText(const GrassOrWeatherPenalty& effect) {
  return trans(effect.skills.isAbsent() ? "reduce_point" : "reduce_num", effect.amount);
}

std::string shortPenaltyText(const GrassOrWeatherPenalty& effect) {
  return effect.skills.isAbsent() ? penaltyAmountText(effect) : " -" + Value(effect.amount).text();
}

void EffectSkill::initView(const Value& id) {
  const SkillItemModel skill = SkillItemModel::fromId(id);
  icon->sprite = getSkillIcon(skill.getIconIndex());
  skillName->set(skill.getName());
}

void EffectView::initView(const GrassOrWeatherPenalty& effect) {
  const bool weakensSkills = !effect.skills.isAbsent();
  skillArea->show(weakensSkills);
  attrText->show(!weakensSkills);
  refill<EffectSkill>(*skillArea, effect.skills);
  attrText->set(weakenedAbilityNames(effect));
  amount->set(penaltyAmountText(effect));
  caption->set(trans(weakensSkills ? "lvl_reduce" : "attr_reduce"));
  weakened->set(attrText->text() + shortPenaltyText(effect));
}

void TechnologyView::initView(const Value& type, int lvl) {
  icon->sprite = getTechnologyIcon(type.view());
  title->set(getBuildingName(type));
  level->set("Lv", lvl);
  level->show(!isDefaultGrassOrWeather(type));
  defaultArea->show(isDefaultGrassOrWeather(type));
  effect->show(!isDefaultGrassOrWeather(type));
  effect->initView(getEffect(type, lvl));
}

LABELS({"effect/skillArea", hiddenLabel}, {"effect/attrText", hiddenLabel}, {"effect/amount", hiddenLabel},
       {"effect/caption", hiddenLabel});

ICON_LABELS({"defaultArea", ""});

}  // namespace club::grounds
