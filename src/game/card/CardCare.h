// The possible upgrades of the player's own cards, and the red dots for these upgrades. Other cards have
// none.
#pragma once

#include <vector>

#include "game/card/CardModel.h"

namespace club {

// True if a starter of the current line-up can get a sticker, a skill level, equipment or an upgrade.
bool hasSign(const CardModel& card);
bool hasSkillSign(const CardModel& card);
bool hasUpgradeSign(const CardModel& card);

// Equipment is available if the player has the item or enough pieces.
bool judgeEquipCondition(const Value& eid);
bool isReachWearEquipCondition(const CardModel& card, const Value& slot);  // not worn, and available
bool canWearEquip(const CardModel& card, const Value& slot);               // also checks the card's level
bool hasOneKeyEquip(const CardModel& card);
bool hasEquipFull(const CardModel& card);
bool hasNeedEquip(const CardModel& card, const Value& eid);  // a slot for this equipment is free
bool isNeededByStarter(const Value& eid);                    // in the current line-up
struct EquipPlan {
  std::vector<Value> owned;   // slots
  std::vector<Value> pieces;  // {slot, eid} of equipment that is made of pieces first
};
EquipPlan getAvailableEquipToSwear(const CardModel& card);  // everything that a single touch puts on

// Skills, by index
bool canSkillLevelUp(const CardModel& card, size_t index);

}  // namespace club
