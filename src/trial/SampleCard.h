// The record of one card as the server keeps it: what it wears, knows and has gained follows from the tables.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct CardGrowth {
  int lvl = 1, upgrade = 0, ascend = 0;
  int skillLv = 1;  // of the skills that are open by then
};

// Half of its equipment is worn. Throws for a level that takes more upgrades.
Value sampleCard(int pcid, const std::string& cid, const CardGrowth& grown);

// What a sale brings: what was spent on him counts.
double priceOf(const Value& card);

bool canTrain(const Value& card);  // with vitamins, or for free

// How far his skills may rise, and what stickers and medals add to them, after a change of any of these.
void updateSkills(const Value& card);

}  // namespace club
