#include "game/card/CardCare.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/account/Stock.h"
#include "game/card/CardLocks.h"
#include "game/card/CardPasterModel.h"
#include "game/card/SkillItemModel.h"
#include "game/team/PlayerTeamsModel.h"

namespace club {
namespace {

Value rowOf(const Value& slot) { return tables()["Equipment"][slot["eid"].text()]; }

bool isWorn(const Value& slot) { return slot["isEquip"].isTruthy(); }
bool isAtHand(const CardModel& card, const Value& slot) {
  return card.isOperable() && slot.isRecord() && !isWorn(slot) && hasEquipmentOrPieces(slot["eid"]);
}
bool hasRequiredLevel(const CardModel& card, const Value& slot) {
  return card.getLevel() >= rowOf(slot)["cardLvl"].num();
}

bool canLevelUp(const SkillItemModel& skill) {
  return skill.isOpen() && skill.getLevel() < skill.getSkillMaxLevel();
}

}  // namespace

Value slotOf(const CardModel& card, const Value& slotNumber) {
  for (const Value& slot : card.getEquips().items())
    if (slot["slot"].text() == slotNumber.text()) return slot;
  return {};
}

bool hasSign(const CardModel& card) {
  return card.isOperable() && isLockedAsStarter(card) &&
         (getAvailablePasterKinds(card, card.record["paster"]).hasSpecificSticker || hasSkillSign(card) ||
          hasUpgradeSign(card));
}

bool hasSkillSign(const CardModel& card) {
  return card.isOperable() && card.getSkillPoint() > 0 && std::ranges::any_of(skillsOf(card), canLevelUp);
}

bool hasUpgradeSign(const CardModel& card) {
  for (const Value& slot : card.getEquips().items())
    if (isAtHand(card, slot)) return true;
  return card.isOperable() && card.canUpgrade();
}

bool hasEquipmentOrPieces(const Value& eid) {
  return EquipsMapModel.getNum(eid) > 0 ||
         EquipPieceMapModel.getNum(eid) >= tables()["Equipment"][eid.text()]["pieceNum"].num();
}

bool hasEquipmentForSlot(const CardModel& card, const Value& slotNumber) {
  return isAtHand(card, slotOf(card, slotNumber));
}

bool canWearEquip(const CardModel& card, const Value& slotNumber) {
  const Value slot = slotOf(card, slotNumber);
  return isAtHand(card, slot) && hasRequiredLevel(card, slot);
}

bool canWearMoreEquipment(const CardModel& card) {
  for (const Value& slot : card.getEquips().items())
    if (isAtHand(card, slot) && hasRequiredLevel(card, slot)) return true;
  return false;
}

bool wearsAllEquipment(const CardModel& card) {
  for (const Value& slot : card.getEquips().items())
    if (!isWorn(slot)) return false;
  return true;
}

bool needsEquipment(const CardModel& card, const Value& eid) {
  for (const Value& slot : card.getEquips().items())
    if (!isWorn(slot) && slot["eid"].num() == eid.num()) return true;
  return false;
}

bool isNeededByStarter(const Value& eid) {
  for (const auto& [position, pcid] : PlayerTeamsModel().getCurrentTeam()["init"].entries())
    if (pcid.isTruthy() && needsEquipment(CardModel::owned(pcid), eid)) return true;
  return false;
}

EquipmentPlan getWearableEquipment(const CardModel& card) {
  EquipmentPlan plan;
  const Value neededCounts = Value::record();
  for (const Value& slot : card.getEquips().items()) {
    if (isWorn(slot) || !hasRequiredLevel(card, slot)) continue;
    const std::string eid = slot["eid"].text();
    neededCounts.add(eid, 1);
    const double missingCount = neededCounts[eid].num() - EquipsMapModel.getNum(eid);
    if (missingCount <= 0)
      plan.owned.push_back(slot["slot"]);
    else if (missingCount * rowOf(slot)["pieceNum"].num() <= EquipPieceMapModel.getNum(eid))
      plan.pieces.push_back({{"slot", slot["slot"]}, {"eid", slot["eid"]}});
  }
  return plan;
}

bool canSkillLevelUp(const CardModel& card, size_t index) {
  return card.getSkillPoint() > 0 && canLevelUp(SkillItemModel::fromRecord(card.getSkills()[index]));
}

}  // namespace club
