// Views and functions that the sticker screens share
#pragma once

#include "game/card/CardPasterModel.h"
#include "game/items/ItemBox.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::stickers {

inline constexpr Dialog<void(Value pcid)> StickersToFit{"ui/controllers/paster/PasterAvailableCtrl"};
inline constexpr Dialog<void(Value sticker, int level)> StickerSkill{
    "ui/controllers/paster/PasterSkillInstructionCtrl"};

inline constexpr Endpoint pasterAppend{"paster/equip", "pcid", "ptid"};
inline constexpr Endpoint pasterUnEquip{"paster/unEquip", "pcid", "ptid"};
inline constexpr Endpoint pasterUseSkill{"paster/useSkill", "pcid", "oldPtid", "newPtid"};
inline constexpr Endpoint pasterDecomposition{"paster/decomposition", "ptid"};

struct StickerCard : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const CardPasterModel& sticker);
};

struct SkillButton : VmButton {
  Ui<Image> skillIcon{this, "skillIcon"};
  Ui<Text> skillName{this, "skillName"};

  void initView(const CardPasterModel& sticker);
};

GameItem toGameItem(const CardPasterModel& sticker);
bool isWorn(const CardPasterModel& sticker);
bool hasSkill(const CardPasterModel& sticker);
bool wearsCopyOf(const CardModel& card, const CardPasterModel& sticker);
std::string pieceNameOf(const CardPasterModel& sticker);

}  // namespace club::stickers
