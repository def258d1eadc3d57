#include "features/cardDetail/Cells.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/Dimmed.h"
#include "game/card/CardCare.h"
#include "game/card/CardPartners.h"
#include "host/Labels.h"
#include "host/Tween.h"

namespace club::cardDetail {
namespace {

constexpr double missingAlpha = 0.8;
constexpr double lightDelay = 0.4;  // seconds
constexpr double flowDelay = 0.35, fillTime = 0.2;

Color tint(bool isPresent) { return isPresent ? Color{} : Color{dimmed.r, dimmed.g, dimmed.b, missingAlpha}; }

}  // namespace

// ---- Equipment ----

void EquipCell::initView(const CardModel& card, const Value& slot) {
  item->show(slot.isRecord());
  acceptTouches(slot.isRecord());
  stopFlip();
  if (!slot.isRecord()) return;
  equipmentId_ = slot["eid"];
  const Value row = tables().row("Equipment", equipmentId_);
  const bool isWorn = slot["isEquip"].isTruthy();
  name->set(row["name"]);
  icon->sprite = getEquipIcon(equipmentId_);
  board->sprite = getItemQualityBoard(row["quality"]);
  icon->color = board->color = tint(isWorn);
  condition->show(!isWorn);
  wearEffect->hide();
  const bool isReady = card.getLevel() >= row["cardLvl"].num();
  sign->show(hasEquipmentForSlot(card, slot["slot"]));
  sign->set(isReady ? trans("could_equip") : trans("need_level", "Lv." + row["cardLvl"].text()));
}

void EquipCell::highlight() {
  run([this]() -> Task<> {
    co_await seconds(lightDelay);
    wearEffect->show();
    co_await animator->play("CardDetailEquipMaskAnimation");
    wearEffect->hide();
  });
}

void EquipCell::flipTo(const Value& next) {
  item->hide();
  flipEffect->show();
  from->sprite = getEquipIcon(equipmentId_);
  to->sprite = getEquipIcon(next["eid"]);
  const bool isKept = next["isEquip"].isTruthy();  // after the last upgrade
  oldEquipment->set(isKept ? name->text() : trans("equip_used_up", name->text()));
  animator->play("CardDetailAdvanceEquipItemImagaAnimation");
}

void EquipCell::stopFlip() {
  animator->stop();
  flipEffect->hide();
}

std::vector<size_t> newlyEquippedSlots(const Value& before, const CardModel& card) {
  std::vector<size_t> slots;
  if (before["pcid"] != card.getPcid() || before["upgrade"] != card.record["upgrade"]) return slots;
  const Value equips = card.getEquips();
  for (size_t i = 0; i < equips.size(); ++i)
    if (equips[i]["isEquip"].isTruthy() && !before["equips"][i]["isEquip"].isTruthy()) slots.push_back(i);
  return slots;
}

// ---- Skills ----

void SkillCell::initView(const CardModel& card, const SkillItemModel* skill) {
  item->show(skill != nullptr);
  acceptTouches(skill != nullptr);
  if (!skill) return;
  const bool isOpen = skill->isOpen(), isChemical = isOpen && skill->isPartnerSkill();
  name->set(skill->getName());
  icon->sprite = getSkillIcon(skill->getIconIndex());
  icon->color = tint(isOpen);
  mask->show(!isOpen);
  level->show(isOpen);
  level->set("Lv.", skill->getLevel() + skill->getBonusLevels());
  lockTip->show(!isOpen);
  lockTip->set(trans("need_upgrade_open", skill->slot));
  const bool isActive = isChemical && isPartnerSkillActive(card, skill->row);
  active->show(isActive);
  inactive->show(isChemical && !isActive);
  missingPartner->set(trans("chemical_missingPartner", partnerName(skill->row["cardID2"])));
}

void SkillCell::animateUnlock() {
  unlockEffect->show();
  animator->play("Open");
}

void SkillCell::stopUnlockAnimation() {
  animator->stop();
  unlockEffect->hide();
}

SkillProgress::SkillProgress(const CardModel& card) : skills(skillsOf(card)) {
  for (const SkillItemModel& skill : skills) {
    if (skill.record.has("ptid")) continue;
    nextSkillToUnlock += skill.isOpen();
    isFullyUnlocked &= skill.isOpen();
  }
}

const SkillItemModel* SkillProgress::at(size_t index) const {
  return index < skills.size() && !skills[index].record.has("ptid") ? &skills[index] : nullptr;
}

// ---- Lines ----

void ConnectorLine::initView(int number, int nextSkillToUnlock) {
  number_ = number;
  nextSkillToUnlock_ = nextSkillToUnlock;
  connet->show(number != nextSkillToUnlock);
  moveLine->show(number == nextSkillToUnlock);
  // The connector leads sideways to the line below the next skill to unlock.
  const bool isBefore = number < nextSkillToUnlock;
  connet->position.x = (isBefore ? -0.5 : 0.5) * connet->size.x;
  connet->rotation = isBefore ? 90 : 270;
}

std::vector<Image*> ConnectorLine::animatedSegments() const {
  if (number_ == nextSkillToUnlock_) return {&*doneEffect, &*upEffect, &*arrowEffect};
  return {&*doneEffect, number_ < nextSkillToUnlock_ ? &*rightEffect : &*leftEffect};
}

Task<> ConnectorLine::animate() {
  for (Image* image : animatedSegments()) {
    image->fill = 0;
    image->show();
  }
  co_await seconds(flowDelay);
  for (Image* image : animatedSegments()) co_await tween(*image, fillTime).to(image->fill, 1);
}

void ConnectorLine::hideAnimatedSegments() {
  for (Image* image : {&*doneEffect, &*upEffect, &*rightEffect, &*leftEffect, &*arrowEffect}) image->hide();
}

ICON_LABELS({"skillsMap/mask", "(locked)"}, {"chemicalActive", "(active)"}, {"chemicalNotActive", ""},
            {"wearEffect", ""}, {"connet", ""}, {"moveLine", ""}, {"equipsMap/condition", "(needed)"},
            {"equipsMap/advanceEffect", ""}, {"skillsMap/advanceEffect", "(unlocking)"});

}  // namespace club::cardDetail
