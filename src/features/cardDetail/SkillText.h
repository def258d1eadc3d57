// Texts about the effects of skills and equipment
#pragma once

#include <string>
#include <vector>

#include "game/card/SkillItemModel.h"

namespace club::cardDetail {

// {"Attack +x", "Defence +y"} with {5, 3} becomes "Attack +5\nDefence +3".
std::string textWithAmounts(const Value& templates, const Value& amounts);

struct Gain {
  std::string attribute;  // an attribute's key, or "allAttribute"
  Value points;
};
std::vector<Gain> mergeIfSameForAllAttributes(std::vector<Gain> gains);
std::vector<Gain> gainsAtLevel(const SkillItemModel& skill, int level);  // `skill` mustn't be an event skill

}  // namespace club::cardDetail
