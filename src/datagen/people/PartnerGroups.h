// Groups of partners from data/source/Friends.json. Partners are footballers whose cards strengthen each
// other. A footballer is in one group at most.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

inline constexpr int minQualityForChemistry = 3;

struct PartnerGroup {
  std::string name;
  std::vector<const CollectibleFootballer*> people;
};

std::vector<PartnerGroup> partnerGroups(World& world);

std::string chemistrySkillId(const std::string& cardId);

}  // namespace club::datagen
