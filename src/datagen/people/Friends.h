// The groups of friends in data/source/Friends.json. A footballer is in one group at most.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

inline constexpr int minQualityForChemistry = 3;

struct FriendGroup {
  std::string name;
  std::vector<const CollectibleFootballer*> people;
};

std::vector<FriendGroup> friendGroups(World& world);

std::string chemistrySkillId(const std::string& cardId);

}  // namespace club::datagen
