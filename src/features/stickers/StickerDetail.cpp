// A sticker with its skill. The player can put the sticker on a card, take it off or dismantle it.
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/stickers/Stickers.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::stickers {
namespace {

CardPasterModel findOnCard(const Value& pcid, const Value& ptid) {
  for (const CardPasterModel& sticker : getPasters(CardModel::owned(pcid)))
    if (sticker.getId().text() == ptid.text()) return sticker;
  return {};
}

std::string instructionOf(const CardPasterModel& sticker) {
  switch (sticker.getPasterType()) {
    case PasterMainType::Week: return trans("paster_week_instruction");
    case PasterMainType::Month: return trans("paster_month_instruction");
    default: return trans("paster_honor_instruction", sticker.getHonorBonusLevels());
  }
}

struct PasterDetailView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<StickerCard> sticker{this, "pasterCardView"};
  Ui<Text> pasterText{this, "pasterText"}, pasterDesc{this, "pasterDesc"}, pasterApply{this, "pasterApply"};
  Ui<SkillButton> btnSkill{this, "btnSkill"};
  Ui<VmButton> btnUse{this, "btnUse"};
  Ui<Text> buttonText{btnUse, "buttonText"};
  Ui<Node> split{this, "split"};
  Ui<Text> splitDesc{split, "splitDesc"};
  Ui<VmButton> btnSplit{split, "btnSplit"};

  void initView(const CardPasterModel& model) {
    sticker->initView(model);
    pasterText->set(model.getProfile());
    pasterDesc->set(instructionOf(model));
    pasterApply->set(model.getUseText());
    btnSkill->initView(model);
    btnUse->show(model.state != PasterStateType::Default);
    buttonText->set(trans(model.state == PasterStateType::CanUse ? "use" : "unload"));
    split->show(model.state == PasterStateType::CanUse && hasSamePaster(model));
    splitDesc->set(trans("paster_piece_repeat", model.getSplitPieceCount(), pieceNameOf(model)));
  }
};

struct PasterDetailCtrl : CtrlOf<PasterDetailView> {
  CardPasterModel sticker;
  Value pcid;

  void init() override {
    view->btnSkill->onClick([this] {
      go(StickerSkill, toGameItem(sticker), sticker.getPasterSkillLvl() + sticker.getBonusLevels());
    });
    view->btnUse->onClick([this] { run(sticker.state == PasterStateType::CanUse ? putOn() : takeOff()); });
    view->btnSplit->onClick([this] { run(split()); });
  }
  void refresh() override {
    const auto [item, isFromBag, card] = StickerDetail.read(args);
    pcid = card;
    const Value record = GameItem::fromArgument(item).record;
    sticker = !pcid.isAbsent() ? findOnCard(pcid, record["ptid"])
                               : CardPasterModel::fromRecord(
                                     record, isFromBag ? PasterStateType::CanUse : PasterStateType::Default);
    view->initView(sticker);
  }

  Task<> putOn() {
    std::vector<CardModel> cards;
    for (const Value& each : PlayerCardsMapModel().getCardList())
      if (CardModel card = CardModel::owned(each); sticker.fits(card.getCid()))
        cards.push_back(std::move(card));
    if (cards.empty()) {
      showToast("paster_not_player");
      co_return;
    }
    std::ranges::stable_sort(cards, std::greater(), [](const CardModel& card) {
      return std::tuple(card.getCardQuality(), card.getLevel());
    });
    const Value pcids = Value::list(), whyNot = Value::record();
    for (const CardModel& card : cards) {
      pcids.push(card.getPcid());
      if (wearsCopyOf(card, sticker)) whyNot.set(card.getPcid().text(), "paster_same_content");
    }
    view->close();
    Value chosenPcid;
    do {
      chosenPcid = co_await ask(CardChoice, pcids, chosenPcid, whyNot);
    } while (!chosenPcid.isAbsent() && !(co_await pasterAppend(chosenPcid, sticker.getId())).success);
  }

  Task<> takeOff() {
    const char* const text = hasSkill(sticker) ? "unload_paster_content" : "unload_paster_honor_content";
    if (!co_await askToConfirm("unload_paster", text)) co_return;
    const Reply reply = co_await pasterUnEquip(pcid, sticker.getId());
    if (reply.success) view->close();
  }

  Task<> split() {
    if (!co_await askToConfirm("split_paster", trans("split_paster_content", pieceNameOf(sticker))))
      co_return;
    const Reply reply = co_await buy(pasterDecomposition(sticker.getId()));
    if (reply.success) view->close();
  }
};

SCREEN(StickerDetail, PasterDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterDetail.prefab");

// ---- Its skill ----

struct PasterSkillInstructionView : DialogView {
  Ui<Image> skillIcon{this, "skillIcon"};
  Ui<Text> skillName{this, "skillName"}, skillDesc{this, "skillDesc"};
};

struct PasterSkillInstructionCtrl : CtrlOf<PasterSkillInstructionView> {
  PasterSkillInstructionCtrl() { dialogStatus.withShadow = false; }

  void refresh() override {
    const auto [sticker, level] = StickerSkill.read(args);
    const Value skill =
        tables()["Skills"]
                [CardPasterModel::fromRecord(GameItem::fromArgument(sticker).record).getPasterSkill().text()];
    view->skillIcon->sprite = getSkillIcon(skill["picIndex"]);
    view->skillName->set(skill["skillName"]);
    view->skillDesc->set("Lv." + std::to_string(level) + "\n" + trans("paster_skill_effect", skill["desc"]));
  }
};

SCREEN(StickerSkill, PasterSkillInstructionCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterSkillInstruction.prefab");

LABELS({"PasterDetail", "sticker"}, {"PasterDetail/split", "dismantle"},
       {"PasterDetail/btnSplit", "dismantle"}, {"PasterSkillInstruction", "sticker skill"});

}  // namespace
}  // namespace club::stickers
