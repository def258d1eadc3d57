// What a skill does at a level, and what else raises attributes, as players read it.
#pragma once

#include <string>
#include <vector>

#include "game/card/SkillItemModel.h"

namespace club::cardDetail {

// Each line of an event skill's description has one place for an amount: a lone x, in the second line a lone
// y.
std::string filled(const Value& templates, const Value& amounts);

struct Gain {
  std::string attribute;  // or "allAttribute"
  Value points;
};
std::vector<Gain> combineGains(std::vector<Gain> gains);            // all five alike are one line
std::vector<Gain> gainsAt(const SkillItemModel& skill, int level);  // of all other skills

}  // namespace club::cardDetail
