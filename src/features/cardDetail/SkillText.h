// Descriptions of skills and of other bonuses to attributes
#pragma once

#include <string>
#include <vector>

#include "game/card/SkillItemModel.h"

namespace club::cardDetail {

// Replaces a lone x in the first line, and a lone y in the second.
std::string filled(const Value& templates, const Value& amounts);

struct Gain {
  std::string attribute;  // an attribute's key, or "allAttribute"
  Value points;
};
std::vector<Gain> combineGains(std::vector<Gain> gains);            // merges equal gains of all attributes
std::vector<Gain> gainsAt(const SkillItemModel& skill, int level);  // not for event skills

}  // namespace club::cardDetail
