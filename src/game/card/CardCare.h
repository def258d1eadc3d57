// Checks whether the player can improve a card, for example to show a red dot.
#pragma once

#include <vector>

#include "game/card/CardModel.h"

namespace club {

// True if the card is a starter in the current line-up and the player can improve it now
bool hasSign(const CardModel& card);
bool hasSkillSign(const CardModel& card);
bool hasUpgradeSign(const CardModel& card);

// True if the player has the item or enough pieces to make it
bool judgeEquipCondition(const Value& eid);
// True if the equipment for this slot is available but not worn
bool isReachWearEquipCondition(const CardModel& card, const Value& slot);
bool canWearEquip(const CardModel& card, const Value& slot);  // also checks the card's level
bool hasOneKeyEquip(const CardModel& card);
bool hasEquipFull(const CardModel& card);
bool hasNeedEquip(const CardModel& card, const Value& eid);
bool isNeededByStarter(const Value& eid);
struct EquipPlan {
  std::vector<Value> owned;
  std::vector<Value> pieces;  // {slot, eid} of equipment to make from pieces
};
EquipPlan getAvailableEquipToSwear(const CardModel& card);  // everything that a single tap equips

bool canSkillLevelUp(const CardModel& card, size_t index);

}  // namespace club
