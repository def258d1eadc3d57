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

// Returns the row of the table `CardQuality`.
Value qualityRowOf(const Value& card);
int levelLimitOf(const Value& card);
// Returns a card's slots with the equipment that it needs for an upgrade, from 1. None of it is worn yet.
Value makeEquipmentSlots(const Value& cid, int upgrade);

double salePriceOf(const Value& card);

bool hasMaxLevelAndUpgrades(const Value& card);
bool canTrainAttributes(const Value& card);

// Call this after changes to the card, its stickers or its medals.
void updateSkillLevels(const Value& card);

}  // namespace club
