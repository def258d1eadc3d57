// Checks whether the player can improve a card now, with equipment or skills.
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
bool isReachWearEquipCondition(const CardModel& card, const Value& slot);
bool canWearEquip(const CardModel& card, const Value& slot);
bool hasOneKeyEquip(const CardModel& card);
bool hasEquipFull(const CardModel& card);
bool hasNeedEquip(const CardModel& card, const Value& eid);
bool isNeededByStarter(const Value& eid);
struct EquipmentPlan {
  std::vector<Value> owned;
  std::vector<Value> pieces;  // {slot, eid} of equipment to make from pieces
};
EquipmentPlan getAvailableEquipToSwear(const CardModel& card);  // everything that a single tap would equip

bool canSkillLevelUp(const CardModel& card, size_t index);

}  // namespace club
