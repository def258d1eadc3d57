// Shows a card's equipment and skills, and lets the player upgrade the card.
#pragma once

#include "features/cardDetail/Cells.h"
#include "features/cardDetail/Parts.h"
#include "host/Labels.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {

class EquipmentAndSkills : public View {
 public:
  EquipmentAndSkills();
  void initView(const CardModel& card, const Args& pageArgs);

 private:
  Ui<Node> equipsMap{this, "equipsMap"}, linesMap{this, "linesMap"}, skillsMap{this, "skillsMap"};
  Parts<EquipCell> equipmentCells_ = addParts<EquipCell>(*equipsMap, "s", maxSlots);
  Parts<ConnectorLine> connectorLines_ = addParts<ConnectorLine>(*linesMap, "s", maxSlots);
  Parts<SkillCell> skillCells_ = addParts<SkillCell>(*skillsMap, "s", maxSlots);
  Ui<VmButton> btnOnekey{this, "btnOnekey"}, btnAdvance{this, "btnAdvance"};
  Ui<Text> onekeyText{btnOnekey, "onekeyText"}, advanceText{btnAdvance, "advanceText"};
  Ui<Node> onekeyAvailable{btnOnekey, "onekeyAvailable"}, onekeyDisable{btnOnekey, "onekeyDisable"},
      available{btnAdvance, "available"}, notAvailable{btnAdvance, "notAvailable"};
  Ui<TerminalLabel> usesEquipment{available, "(uses his equipment)"};
  Ui<TerminalLabel> notReady{notAvailable, "(not ready)"}, fullyAdvanced{notAvailable, "(done)"};

  CardModel card_;
  Value displayedRecord_;

  void updateButtons();
  void setClickHandlers(const SkillProgress& progress, const Args& pageArgs);
  Task<> highlight(std::vector<size_t> slots);
  Task<> equipAll();
  Task<> upgrade();
  Task<> animateUpgrade(Value before);
};

void showUpgradeResult(const CardModel& card);
void explainHowToUpgrade(const CardModel& card);

}  // namespace club::cardDetail
