// Creates and updates the trial server's record of a card.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct CardLevels {
  int lvl = 1, upgrade = 0, ascend = 0;
  int skillLv = 1;
};

// Throws if `levels.lvl` is too high for `levels.upgrade`.
Value makeCardRecord(int pcid, const std::string& cid, const CardLevels& levels);

double salePriceOf(const Value& card);

bool hasMaxLevelAndUpgrades(const Value& card);
bool canTrainAttributes(const Value& card);

// Call this after changes to the card, its stickers or its medals.
void updateSkillLevels(const Value& card);

}  // namespace club
