#include "features/grounds/Technology.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/card/SkillItemModel.h"
#include "host/Words.h"
#include "libs/Text.h"
#include "tessel/control/refill.h"

namespace club::grounds {

std::string namesOf(const CourtEffect& effect) {
  std::vector<std::string> names;
  for (const Value& id : effect.skills.items()) names.push_back(SkillItemModel::byID(id).getName());
  for (const Value& attribute : effect.attributes.items()) names.push_back(trans(attribute.text()));
  return join(names, "、");
}

std::string amountOf(const CourtEffect& effect) {
  return trans(effect.skills.absent() ? "reduce_point" : "reduce_num", effect.amount);
}

void EffectSkill::initView(const Value& id) {
  const SkillItemModel skill = SkillItemModel::byID(id);
  icon->sprite = getSkillIcon(skill.getIconIndex());
  skillName->set(skill.getName());
}

void EffectView::initView(const CourtEffect& effect) {
  const bool ofSkills = !effect.skills.absent();
  skillArea->show(ofSkills);
  attrText->show(!ofSkills);
  refill<EffectSkill>(*skillArea, effect.skills);
  attrText->set(namesOf(effect));
  amount->set(amountOf(effect));
  caption->set(trans(ofSkills ? "lvl_reduce" : "attr_reduce"));
}

void TechnologyView::initView(const Value& type, int lvl) {
  icon->sprite = getTechnologyIcon(type.view());
  title->set(tables()["BuildingBase"][type]["name"]);
  level->set("Lv" + std::to_string(lvl));
  level->show(!isUsual(type));
  defaultArea->show(isUsual(type));
  effect->show(!isUsual(type));
  effect->initView(getEffect(type, lvl));
}

SIGNS({"defaultArea", ""});

}  // namespace club::grounds
