// Cells for a card's equipment and skills, and the lines between them
#pragma once

#include "game/card/SkillItemModel.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::cardDetail {

class EquipCell : public VmButton {
 public:
  void initView(const CardModel& card, const Value& slot);  // `slot` is one of `card.getEquips()`, or absent
  void highlight();
  void flipTo(const Value& next);
  void stopFlip();

 private:
  Ui<Node> item{this, "item"};
  Ui<Image> board{item, "board"}, icon{item, "icon"};
  Ui<Text> name{item, "name"};
  Ui<Node> condition{item, "condition"};
  Ui<Text> sign{condition, "sign"};
  Ui<Node> wearEffect{item, "wearEffect"};
  Ui<Node> flipEffect{this, "advanceEffect"};
  Ui<Image> from{flipEffect, "currentIcon"}, to{flipEffect, "nextIcon"};
  Ui<TerminalOnlyText> oldEquipment{flipEffect, "oldEquipment"};
  Ui<Animator> animator{
      this, "animator",
      Clips{{"CardDetailEquipMaskAnimation", 0.5}, {"CardDetailAdvanceEquipItemImagaAnimation", 1.5}}};
  Value equipmentId_;
};

class SkillCell : public VmButton {
 public:
  SkillCell() { unlockEffect->hide(); }
  void initView(const CardModel& card, const SkillItemModel* skill);
  void animateUnlock();
  void stopUnlockAnimation();

 private:
  Ui<Node> item{this, "item"};
  Ui<Image> icon{item, "icon"};
  Ui<Text> name{item, "name"};
  Ui<LevelText> level{item, "level"};
  Ui<Text> lockTip{item, "lockTip"};
  Ui<Node> mask{item, "mask"}, active{item, "chemicalActive"}, inactive{item, "chemicalNotActive"};
  Ui<TerminalOnlyText> missingPartner{inactive, "missingPartner"};
  Ui<Node> unlockEffect{this, "advanceEffect"};
  Ui<Animator> animator{this, "animator", Clips{{"Open", 1.5}}};
};

// `before` is an earlier copy of the card's record.
std::vector<size_t> newlyEquippedSlots(const Value& before, const CardModel& card);

// Together, the lines lead from all pieces of equipment to the skill that the next upgrade unlocks.
class ConnectorLine : public View {
 public:
  ConnectorLine() { hideAnimatedSegments(); }
  void initView(int number, int nextSkillToUnlock);
  Task<> animate();
  void hideAnimatedSegments();

 private:
  Ui<Node> connet{this, "connet", Size{60, 12}}, moveLine{this, "moveLine"};
  Ui<Image> doneEffect{this, "doneEffect"}, upEffect{this, "upEffect"}, rightEffect{this, "rightEffect"},
      leftEffect{this, "leftEffect"}, arrowEffect{this, "arrowEffect"};
  int number_ = 0, nextSkillToUnlock_ = 0;

  std::vector<Image*> animatedSegments() const;
};

struct SkillProgress {
  std::vector<SkillItemModel> skills;
  int nextSkillToUnlock = 1;  // counted from 1
  bool isFullyUnlocked = true;

  explicit SkillProgress(const CardModel& card);
  const SkillItemModel* at(size_t index) const;  // null if the skill is missing or comes from a sticker
};

}  // namespace club::cardDetail
