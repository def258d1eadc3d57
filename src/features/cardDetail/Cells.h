// Cells for a card's equipment and skills, and lines to the skill that the next upgrade unlocks
#pragma once

#include "game/card/SkillItemModel.h"
#include "tessel/View.h"

namespace club::cardDetail {

class EquipCell : public VmButton {
 public:
  void initView(const CardModel& card, const Value& slot);  // `slot` is {slot, eid, isEquip}, or absent
  void highlight();
  void flipTo(const Value& next);
  void finishFlip();

 private:
  Ui<Node> item{this, "item"};
  Ui<Image> board{item, "board"}, icon{item, "icon"};
  Ui<Text> name{item, "name"};
  Ui<Node> condition{item, "condition"};
  Ui<Text> sign{condition, "sign"};
  Ui<Node> wearEffect{item, "wearEffect"};
  Ui<Node> nextEffect{this, "advanceEffect"};
  Ui<Image> from{nextEffect, "currentIcon"}, to{nextEffect, "nextIcon"};
  Ui<Animator> animator{
      this, "animator",
      Clips{{"CardDetailEquipMaskAnimation", 0.5}, {"CardDetailAdvanceEquipItemImagaAnimation", 1.5}}};
  Value equipmentId_;
};

class SkillCell : public VmButton {
 public:
  SkillCell() { nextEffect->hide(); }
  void initView(const CardModel& card, const SkillItemModel* skill);
  void open();
  void finishUnlockAnimation();

 private:
  Ui<Node> item{this, "item"};
  Ui<Image> icon{item, "icon"};
  Ui<Text> name{item, "name"}, level{item, "level"}, lockTip{item, "lockTip"};
  Ui<Node> mask{item, "mask"}, active{item, "chemicalActive"}, inactive{item, "chemicalNotActive"};
  Ui<Node> nextEffect{this, "advanceEffect"};
  Ui<Animator> animator{this, "animator", Clips{{"Open", 1.5}}};
};

// `before` is an earlier copy of the card's record. Returns an empty list if the card has been upgraded since
// then, or if `before` belongs to another card.
std::vector<size_t> newlyEquippedSlots(const Value& before, const CardModel& card);

// A line from the equipment to the skill that the next upgrade unlocks
class ConnectorLine : public View {
 public:
  ConnectorLine() { finishFlowAnimation(); }
  // `index` is the line's place, and `open` is the place of the next skill to unlock. Both count from 1.
  void initView(int index, int open);
  Task<> flow();
  void finishFlowAnimation();

 private:
  Ui<Node> connet{this, "connet", Size{60, 12}}, moveLine{this, "moveLine"};
  Ui<Image> doneEffect{this, "doneEffect"}, upEffect{this, "upEffect"}, rightEffect{this, "rightEffect"},
      leftEffect{this, "leftEffect"}, arrowEffect{this, "arrowEffect"};
  int index_ = 0, nextSkillToUnlock_ = 0;

  std::vector<Image*> way() const;
};

// `skills` also contains the skills from stickers. The screen has no cells for them.
struct SkillProgress {
  std::vector<SkillItemModel> skills;
  int nextSkillToUnlock = 1;  // counted from 1
  bool isFullyUnlocked = true;

  explicit SkillProgress(const CardModel& card);
  const SkillItemModel* at(size_t index) const;
};

}  // namespace club::cardDetail
