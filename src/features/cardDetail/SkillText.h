#pragma once

#include <string>
#include <vector>

#include "game/card/SkillItemModel.h"

namespace club::cardDetail {

// Replaces the word "x" in the first line with the first amount, and the word "y" in the second line with the
// second amount.
std::string filled(const Value& templates, const Value& amounts);

struct Gain {
  std::string attribute;  // an attribute's key, or "allAttribute"
  Value points;
};
std::vector<Gain> mergeIfAllEqual(std::vector<Gain> gains);
std::vector<Gain> gainsAtLevel(const SkillItemModel& skill, int level);  // `skill` must not be an event skill

}  // namespace club::cardDetail
