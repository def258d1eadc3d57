// What sticker screens share. Every answer about stickers is in the account before whoever asked goes on.
#pragma once

#include "game/card/CardPasterModel.h"
#include "game/items/ItemBox.h"
#include "tessel/Screen.h"

namespace club::stickers {

inline constexpr Dialog<void(Value pcid)> StickersToFit{"ui/controllers/paster/PasterAvailableCtrl"};
inline constexpr Dialog<void(Value sticker, int level)> StickerSkill{
    "ui/controllers/paster/PasterSkillInstructionCtrl"};

struct StickerCard : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const CardPasterModel& sticker);
};

struct SkillButton : VmButton {
  Ui<Image> skillIcon{this, "skillIcon"};
  Ui<Text> skillName{this, "skillName"};

  void initView(const CardPasterModel& sticker);  // those of honour have no skill
};

GameItem itemOf(const CardPasterModel& sticker);
bool hasSkill(const CardPasterModel& sticker);
bool carries(const CardModel& card, const CardPasterModel& sticker);  // or another like it
std::string pieceNameOf(const CardPasterModel& sticker);

}  // namespace club::stickers
