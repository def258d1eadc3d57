#pragma once

#include <string>
#include <vector>

#include "game/card/SkillItemModel.h"

namespace club::cardDetail {

// Inserts the amounts: the first replaces a lone "x" in the first line, the second a lone "y" in the second
// line.
std::string filled(const Value& templates, const Value& amounts);

struct Gain {
  std::string attribute;  // an attribute's key, or "allAttribute"
  Value points;
};
std::vector<Gain> mergeIfAllEqual(std::vector<Gain> gains);
std::vector<Gain> gainsAtLevel(const SkillItemModel& skill, int level);  // `skill` must not be an event skill

}  // namespace club::cardDetail
