// What can be done for an own card now, and the red dot that tells of it. For other cards that is nothing.
#pragma once

#include <vector>

#include "game/card/CardModel.h"

namespace club {

// The red dot: a starter of the line-up in use could get a sticker, a skill level, equipment or an upgrade.
bool hasSign(const CardModel& card);
bool hasSkillSign(const CardModel& card);
bool hasUpgradeSign(const CardModel& card);

// Equipment. It is at hand if one is owned, or the pieces for one.
bool judgeEquipCondition(const Value& eid);
bool isReachWearEquipCondition(const CardModel& card, const Value& slot);  // not worn, and at hand
bool canWearEquip(const CardModel& card, const Value& slot);  // and the card's level is high enough
bool hasOneKeyEquip(const CardModel& card);
bool hasEquipFull(const CardModel& card);
bool hasNeedEquip(const CardModel& card, const Value& eid);  // a slot for it is free
bool isNeededByStarter(const Value& eid);                    // of the line-up that plays
struct EquipPlan {
  std::vector<Value> owned;   // slots
  std::vector<Value> pieces;  // {slot, eid}: made first
};
EquipPlan getAvailableEquipToSwear(const CardModel& card);  // what one touch puts on

// Skills. `place` counts from 0.
bool canSkillLevelUp(const CardModel& card, size_t index);

}  // namespace club
