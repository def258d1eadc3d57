// A card's equipment and skills. Upgrading a fully equipped card uses up the equipment, raises the level
// limit, and usually unlocks a skill.
#pragma once

#include "features/cardDetail/Cells.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {

class Advance : public View {
 public:
  Advance();
  void initView(const CardModel& card, const Args& pageArgs);

 private:
  static constexpr int places = 6;
  Ui<Node> equipsMap{this, "equipsMap"}, linesMap{this, "linesMap"}, skillsMap{this, "skillsMap"};
  Parts<EquipCell> equipmentCells_ = addParts<EquipCell>(*equipsMap, "s", places);
  Parts<ConnectorLine> connectorLines_ = addParts<ConnectorLine>(*linesMap, "s", places);
  Parts<SkillCell> skillCells_ = addParts<SkillCell>(*skillsMap, "s", places);
  Ui<VmButton> btnOnekey{this, "btnOnekey"}, btnAdvance{this, "btnAdvance"};
  Ui<Text> onekeyText{btnOnekey, "onekeyText"}, advanceText{btnAdvance, "advanceText"};
  Ui<Node> onekeyAvailable{btnOnekey, "onekeyAvailable"}, onekeyDisable{btnOnekey, "onekeyDisable"},
      available{btnAdvance, "available"}, notAvailable{btnAdvance, "notAvailable"};

  CardModel card_;
  Value displayedRecord_;  // a copy, to detect newly attached equipment

  void updateButtons();
  void setClickHandlers(const SkillProgress& row, const Args& pageArgs);
  Task<> highlight(std::vector<size_t> slots);
  Task<> equipAll();
  Task<> upgrade();
  Task<> play(Value before);
};

void showUpgradeResult(const CardModel& card);
void showMissingEquipment(const CardModel& card);

}  // namespace club::cardDetail
