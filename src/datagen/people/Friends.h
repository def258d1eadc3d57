// Who gets on with whom: data/source/Friends.json names groups of friends, and a player is in one or in none.
// His cards of quality 3 and up have a chemistry skill if he is.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

inline constexpr int minChemistryQuality = 3;

struct FriendGroup {
  std::string name;
  std::vector<const Person*> people;
};

std::vector<FriendGroup> friendGroups(World& world);

std::string chemistrySkillId(const std::string& cardId);

}  // namespace club::datagen
