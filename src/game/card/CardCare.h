// Checks whether the player can improve a card, for example with equipment or skill points.
#pragma once

#include <vector>

#include "game/card/CardModel.h"

namespace club {

bool hasSign(const CardModel& card);         // true for a starter that the player can improve
bool hasSkillSign(const CardModel& card);    // true if the player can improve a skill
bool hasUpgradeSign(const CardModel& card);  // true if the player can add equipment or upgrade the card

// Returns one of `card.getEquips()`, or an absent value.
Value slotOf(const CardModel& card, const Value& slotNumber);
bool hasEquipmentOrPieces(const Value& eid);  // true if the player has this equipment or enough pieces for it
bool hasEquipmentForSlot(const CardModel& card, const Value& slotNumber);  // ignores the required level
bool canWearEquip(const CardModel& card, const Value& slotNumber);
bool canWearMoreEquipment(const CardModel& card);
bool wearsAllEquipment(const CardModel& card);
bool needsEquipment(const CardModel& card, const Value& eid);
bool isNeededByStarter(const Value& eid);
struct EquipmentPlan {
  std::vector<Value> owned;   // numbers of the slots whose equipment is in the bag
  std::vector<Value> pieces;  // {slot, eid}, for equipment that must first be made from pieces
};
EquipmentPlan getWearableEquipment(const CardModel& card);  // equipment that the card can put on now

bool canSkillLevelUp(const CardModel& card, size_t index);

}  // namespace club
