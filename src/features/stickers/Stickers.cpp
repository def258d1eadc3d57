#include "features/stickers/Stickers.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/account/Stock.h"
#include "game/card/CardChanges.h"
#include "tessel/ReplyListeners.h"

namespace club::stickers {
namespace {

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["paster/equip"].push_back([](const Reply& reply) {
    CardPastersMapModel.removeRecord(reply.body["ptid"]);
    applyCardReply(reply);
  });
  on.reply["paster/unEquip"].push_back([](const Reply& reply) {
    if (reply.val["paster"].isRecord()) CardPastersMapModel.resetData(reply.val["paster"]);
    applyCardReply(reply);
  });
  on.reply["paster/useSkill"].push_back(applyCardReply);
});

}  // namespace

GameItem toGameItem(const CardPasterModel& sticker) { return GameItem::received("paster", sticker.record); }

// `Unload` means that the sticker can be taken off.
bool isWorn(const CardPasterModel& sticker) { return sticker.state == PasterStateType::CanRemove; }

bool hasSkill(const CardPasterModel& sticker) { return sticker.getPasterType() != PasterMainType::Honor; }

bool wearsCopyOf(const CardModel& card, const CardPasterModel& sticker) {
  return std::ranges::any_of(card.record["paster"].elements(), [&](const Value& entry) {
    return entry["ptcid"].text() == sticker.getPasterId().text();
  });
}

std::string pieceNameOf(const CardPasterModel& sticker) {
  return GameItem::owned("pasterPiece", sticker.getPasterType()).getName();
}

void StickerCard::initView(const CardPasterModel& sticker) {
  box->initView(toGameItem(sticker), {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  box->symbol->hide();  // the pages have their own text for stickers that the player owns
  name->set(sticker.getName());
}

void SkillButton::initView(const CardPasterModel& sticker) {
  show(hasSkill(sticker));
  const Value skill = tables()["Skills"][sticker.getPasterSkill().text()];
  skillIcon->sprite = getSkillIcon(skill["picIndex"]);
  skillName->set(skill["skillName"]);
}

REGISTER_VIEW(StickerCard, "", "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterCard.prefab");

}  // namespace club::stickers
