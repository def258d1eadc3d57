// The places for a card's equipment and for its skills. A touch is the screen's business: `onClick`.
#pragma once

#include "game/card/SkillItemModel.h"
#include "tessel/View.h"

namespace club::cardDetail {

class EquipCell : public VmButton {
 public:
  void initView(const CardModel& card, const Value& slot);  // {slot, eid, isEquip}; absent: there is none
  void highlight();                                         // it has just been put on
  // The equipment of one stage turns into that of the next.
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
  Value eid_;
};

class SkillCell : public VmButton {
 public:
  SkillCell() { nextEffect->hide(); }
  void initView(const CardModel& card, const SkillItemModel* skill);  // null: there is none
  void open();                                                        // it opens with this upgrade
  void finishUnlock();

 private:
  Ui<Node> item{this, "item"};
  Ui<Image> icon{item, "icon"};
  Ui<Text> name{item, "name"}, level{item, "level"}, lockTip{item, "lockTip"};
  Ui<Node> mask{item, "mask"}, active{item, "chemicalActive"}, inactive{item, "chemicalNotActive"};
  Ui<Node> nextEffect{this, "advanceEffect"};
  Ui<Animator> animator{this, "animator", Clips{{"Open", 1.5}}};
};

// Places of the same stage that have been filled since
std::vector<size_t> newlyEquipped(const Value& before, const CardModel& card);

// Of a row of lines that lead from the equipment to the skill which the next upgrade opens
class LineCell : public View {
 public:
  LineCell() { finishFlow(); }
  void initView(int index, int open);  // both from 1
  Task<> flow();
  void finishFlow();

 private:
  Ui<Node> connet{this, "connet", Size{60, 12}}, moveLine{this, "moveLine"};
  Ui<Image> doneEffect{this, "doneEffect"}, upEffect{this, "upEffect"}, rightEffect{this, "rightEffect"},
      leftEffect{this, "leftEffect"}, arrowEffect{this, "arrowEffect"};
  int index_ = 0, openCount_ = 0;

  std::vector<Image*> way() const;  // in the order in which they fill
};

// Skills that stickers give stand in the same list, and have no place here.
struct SkillRow {
  std::vector<SkillItemModel> skills;  // by their places; those of stickers too
  int nextUnlockIndex = 1;             // the place that the next upgrade opens, from 1
  bool isFullyUnlocked = true;

  explicit SkillRow(const CardModel& card);
  const SkillItemModel* at(size_t index) const;  // null for a sticker's, and beyond the last
};

}  // namespace club::cardDetail
