#include "features/cardDetail/EquipmentAndSkills.h"

#include <utility>

#include "game/Screens.h"
#include "game/card/CardCare.h"
#include "host/Labels.h"
#include "host/UnseenAnimations.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/ScreenReady.h"

namespace club::cardDetail {
namespace {

// `equips` is a list of {pcid, slots}, and `equipPieces` is a list of {pcid, eid, slots}.
constexpr Endpoint cardOnekeyEquip{"card/quickUpgrade", "pcid", "equips", "equipPieces"};

constexpr double lightDelay = 0.1, upgradeTime = 1.5;  // seconds
constexpr Color readyColor = rgb(101, 85, 60), notReadyColor = rgb(147, 147, 147);

void showState(bool isReady, Text& label, Node& readyMark, Node& notReadyMark) {
  label.color = isReady ? readyColor : notReadyColor;
  readyMark.show(isReady);
  notReadyMark.show(!isReady);
}

}  // namespace

EquipmentAndSkills::EquipmentAndSkills() {
  btnOnekey->onClick([this] { run(equipAll()); });
  btnAdvance->onClick([this] { run(upgrade()); });
}

void EquipmentAndSkills::initView(const CardModel& card, const Args& pageArgs) {
  card_ = card;
  const Value slots = card.getEquips();
  const SkillProgress progress(card);
  for (size_t i = 0; i < equipmentCells_.size(); ++i) {
    equipmentCells_[i]->initView(card, slots[i]);
    skillCells_[i]->initView(card, progress.at(i));
    connectorLines_[i]->show(!progress.isFullyUnlocked && i < slots.size());
    connectorLines_[i]->initView(static_cast<int>(i) + 1, progress.nextSkillToUnlock);
  }
  updateButtons();
  setClickHandlers(progress, pageArgs);
  const Value before = std::exchange(displayedRecord_, card.record.clone());
  if (card.isOperable()) run(highlight(newlyEquippedSlots(before, card)));
}

void EquipmentAndSkills::updateButtons() {
  const bool isOwn = card_.isOperable();
  for (VmButton* button : {&*btnOnekey, &*btnAdvance}) button->acceptTouches(isOwn);
  showState(isOwn && canWearMoreEquipment(card_), *onekeyText, *onekeyAvailable, *onekeyDisable);
  showState(isOwn && card_.canUpgrade(), *advanceText, *available, *notAvailable);
  // After the last upgrade, the card keeps its equipment.
  usesEquipment->show(card_.getUpgrade() + 1 < card_.getMaxUpgrades());
  notReady->show(card_.hasUpgradesLeft());
  fullyAdvanced->show(!card_.hasUpgradesLeft());
}

void EquipmentAndSkills::setClickHandlers(const SkillProgress& progress, const Args& pageArgs) {
  const auto [id, squad] = BasePage.read(pageArgs);
  for (size_t i = 0; i < equipmentCells_.size(); ++i) {
    const bool hasSlot = i < card_.getEquips().size(), hasSkill = progress.at(i);
    const ScreenCall equipment = Equipment(id, card_.getEquips()[i]["slot"].toint(), squad),
                     skill = SkillDetail(id, static_cast<int>(i), squad);
    equipmentCells_[i]->onClickIf([hasSlot] { return hasSlot; },
                                  [=] { send(CardDialogRequested, equipment); });
    skillCells_[i]->onClickIf([hasSkill] { return hasSkill; }, [=] { send(CardDialogRequested, skill); });
  }
}

// ---- Equipment ----

Task<> EquipmentAndSkills::highlight(std::vector<size_t> slots) {
  if (slots.empty()) co_return;
  const ClickLock lighting{this};
  for (const size_t index : slots) {
    equipmentCells_.at(index)->highlight();
    co_await pauseForAnimation(lightDelay);
  }
}

Task<> EquipmentAndSkills::equipAll() {
  const CardModel card = card_;
  const EquipmentPlan plan = getWearableEquipment(card);
  if (plan.owned.empty() && plan.pieces.empty()) {
    showToast(!card.hasUpgradesLeft()   ? "one_key_equip_tip3"
              : wearsAllEquipment(card) ? "one_key_equip_tip2"
                                        : "one_key_equip_tip");
    co_return;
  }
  const Value pcid = card.getPcid(), equips = Value::list(), pieces = Value::list();
  for (const Value& slot : plan.owned) equips.push({{"pcid", pcid}, {"slots", Value::list({slot})}});
  for (const Value& piece : plan.pieces)
    pieces.push({{"pcid", pcid}, {"eid", piece["eid"]}, {"slots", Value::list({piece["slot"]})}});
  co_await cardOnekeyEquip(pcid, equips, pieces);
}

// ---- Upgrade ----

Task<> EquipmentAndSkills::upgrade() {
  const CardModel card = card_;
  if (!card.hasUpgradesLeft()) {
    showToast("tip_upgrade2");
  } else if (!card.canUpgrade()) {
    explainHowToUpgrade(card);
  } else {
    const Value before = card.record.clone();  // the reply changes the record in place
    {
      const CardDisplayPause pause;
      const Reply reply = co_await cardUpgrade(card.getPcid());
      if (!reply.success) co_return;
      co_await animateUpgrade(before);
    }
    showUpgradeResult(card);
  }
}

Task<> EquipmentAndSkills::animateUpgrade(Value before) {
  const SkillProgress progress(CardModel::owned(before));
  if (progress.isFullyUnlocked) co_return;
  const ClickLock playing{this};
  const auto unlockedIndex = static_cast<size_t>(progress.nextSkillToUnlock - 1);
  for (size_t i = 0; i < before["equips"].size() && i < equipmentCells_.size(); ++i) {
    connectorLines_[i]->run(connectorLines_[i]->animate());
    equipmentCells_[i]->flipTo(card_.getEquips()[i]);
  }
  if (unlockedIndex < skillCells_.size()) skillCells_[unlockedIndex]->animateUnlock();
  co_await seconds(upgradeTime);  // in a terminal, the player reads which equipment is used up
  for (const auto& line : connectorLines_) line->hideAnimatedSegments();
  for (const auto& cell : equipmentCells_) cell->stopFlip();
  for (const auto& cell : skillCells_) cell->stopUnlockAnimation();
}

LABELS({"advanceView", "equipment"}, {"btnAdvance", "advance"}, {"btnOnekey", "equip all"}, {"equipsMap", ""},
       {"linesMap", ""}, {"skillsMap", "skills"});

ICON_LABELS({"btnAdvance/available", ""}, {"btnAdvance/notAvailable", ""}, {"onekeyAvailable", ""},
            {"onekeyDisable", "(nothing to equip)"});

ROLES({"btnOnekey", irreversibleRole}, {"btnAdvance", irreversibleRole});

}  // namespace club::cardDetail
