// Smaller versions of a card's pages
//
//   pages.show(AscendPanel.path, {pcid});
#pragma once

#include "features/cardDetail/Parts.h"

namespace club::cardDetail {

inline constexpr Scene<void(Value id, Value squad)> UpgradePanel{
    "ui/controllers/cardDetail/PlayerUpgradeCtrl"},
    SkillPanel{"ui/controllers/cardDetail/PlayerSkillCtrl"},
    AscendPanel{"ui/controllers/cardDetail/RebornCtrl"},
    TrainPanel{"ui/controllers/cardDetail/BreakThroughCtrl"},
    InfoPanel{"ui/controllers/cardDetail/CardDetailBaseInfoCtrl"};

inline constexpr Dialog<void(Value id, int slot, Value squad)> EquipmentItem{
    "ui/controllers/itemDetail/ItemDetailCtrl"};

inline constexpr Color readyTextColor{0.478, 0.306, 0.118}, notReadyTextColor{0.196, 0.196, 0.196};

}  // namespace club::cardDetail
