// Groups of footballers whose cards strengthen each other
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

inline constexpr int minQualityForChemistrySkill = 3;

struct PartnerGroup {
  std::string name;
  std::vector<const CollectibleFootballer*> people;
};

std::vector<PartnerGroup> partnerGroups(World& world);

std::string chemistrySkillId(const std::string& cardId);

}  // namespace club::datagen
