// The possible upgrades of the player's cards, and the red dots for these upgrades. Cards of other managers
// and catalogue cards have no upgrades.
#pragma once

#include <vector>

#include "game/card/CardModel.h"

namespace club {

// True if the card is a starter in the current line-up and the player can improve it now: with a sticker made
// for the card, a skill level, equipment or an upgrade.
bool hasSign(const CardModel& card);
bool hasSkillSign(const CardModel& card);
bool hasUpgradeSign(const CardModel& card);

// Equipment is available if the player has the item or enough pieces.
bool judgeEquipCondition(const Value& eid);
// True if the equipment for this slot is available, but not worn
bool isReachWearEquipCondition(const CardModel& card, const Value& slot);
bool canWearEquip(const CardModel& card, const Value& slot);  // also requires a sufficient level of the card
bool hasOneKeyEquip(const CardModel& card);
bool hasEquipFull(const CardModel& card);
bool hasNeedEquip(const CardModel& card, const Value& eid);  // a slot for this equipment is free
bool isNeededByStarter(const Value& eid);  // true if a starter in the current line-up needs the equipment
struct EquipPlan {
  std::vector<Value> owned;   // slots whose equipment the player has
  std::vector<Value> pieces;  // {slot, eid} of equipment that must first be made from pieces
};
EquipPlan getAvailableEquipToSwear(const CardModel& card);  // everything that one touch puts on the card

bool canSkillLevelUp(const CardModel& card, size_t index);

}  // namespace club
