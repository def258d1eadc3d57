// Creates the server's record of a card. Equipment, skills and attributes come from the tables.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct CardLevels {
  int lvl = 1, upgrade = 0, ascend = 0;
  int skillLv = 1;
};

// The card wears half of its equipment, or all of it after the last upgrade. Throws if the level in `levels`
// requires more upgrades.
Value makeCardRecord(int pcid, const std::string& cid, const CardLevels& levels);

double salePriceOf(const Value& card);

bool isFullyDeveloped(const Value& card);
bool canTrainAttributes(const Value& card);

// Call this after changes to the card, its stickers or its medals.
void updateSkillLevels(const Value& card);

}  // namespace club
