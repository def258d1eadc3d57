// The stickers on a card, and those in the bag that fit the card
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "features/stickers/Stickers.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/SkillItemModel.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::stickers {
namespace {

constexpr ListLayout rowCells{.view = {640, 420}, .cell = {640, 140}};

// ---- On the card ----

bool canBeUsed(const CardPasterModel& sticker) {
  return isWorn(sticker) && sticker.getPasterType() == PasterMainType::Month && sticker.getSkillValid() != 1;
}

std::string stateOf(const CardPasterModel& sticker) {
  if (!isWorn(sticker)) return sticker.isOwned ? trans("have_own_player1") : "";
  if (canBeUsed(sticker)) return "";
  switch (sticker.getPasterType()) {
    case PasterMainType::Week: return trans("paster_apply_content2");
    case PasterMainType::Month: return trans("paster_apply_content1");
    default: return trans("paster_apply_content3");
  }
}

struct PasterBar : View {
  Ui<StickerCard> sticker{this, "pasterView"};
  Ui<SkillButton> btnSkill{this, "btnSkill"};
  Ui<LevelText> skillLvl{btnSkill, "skillLvl"};
  Ui<Text> useState{this, "useState"};
  Ui<VmButton> btnUse{this, "btnUse"};

  void initView(const CardPasterModel& model) {
    sticker->initView(model);
    btnSkill->initView(model);
    skillLvl->set("Lv.", model.getPasterSkillLvl() + model.getBonusLevels());
    useState->set(stateOf(model));
    btnUse->show(canBeUsed(model));
  }
};

struct PasterQueueView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"};
  Ui<ListView<PasterBar, CardPasterModel>> stickers{this, "stickers", rowCells};
  Ui<VmButton> btnAppend{this, "btnAppend"};
};

struct PasterQueueCtrl : CtrlOf<PasterQueueView> {
  CardModel card;

  void init() override {
    view->stickers->fill = [this](PasterBar& row, const CardPasterModel& sticker) {
      row.sticker->btnClick->onClick([this, sticker] {
        go(StickerDetail, toGameItem(sticker), false, isWorn(sticker) ? card.getPcid() : Value());
      });
      row.btnSkill->acceptTouches(isWorn(sticker));
      row.btnSkill->onClick([this, sticker] { showSkill(sticker); });
      row.btnUse->onClick([this, sticker] { run(use(sticker)); });
    };
    view->btnAppend->onClick([this] { go(StickersToFit, card.getPcid()); });
  }

  void refresh() override {
    const auto [id, isInAlbum] = CardStickers.read(args);
    card = isInAlbum ? CardModel::fromCatalogue(id) : CardModel::owned(id);
    const PasterAvailable available = getAvailablePasterKinds(card);
    view->title->set(trans("paster_title", card.getName()));
    view->stickers->replace(getPasters(card));
    view->btnAppend->show(available.hasSpecificSticker || available.hasUniversalSticker);
  }

  void onEnterScene() override {
    const auto update = [this] { refresh(); };
    whileShown.on(PlayerCardsMapModel_ResetCardModel, update);
    whileShown.on(PlayerCardsMapModel_ResetCardSkillData, update);
  }

  void showSkill(const CardPasterModel& sticker) {
    const auto& skills = card.getSkills().elements();
    const auto found = std::ranges::find_if(skills, [&](const Value& skill) {
      return skill.has("ptid") && skill["ptid"].text() == sticker.getId().text();
    });
    if (isWorn(sticker) && found != skills.end())
      go(SkillDetail, card.getPcid(), static_cast<int>(found - skills.begin()));
  }

  Task<> use(CardPasterModel sticker) {
    co_await pasterUseSkill(card.getPcid(), getActivePasterId(card), sticker.getId());
  }
};

SCREEN(CardStickers, PasterQueueCtrl, "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterQueue.prefab");
REGISTER_VIEW(PasterBar, "", "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterBar.prefab");

// ---- In the bag ----

std::string effectOf(const CardPasterModel& sticker) {
  if (!hasSkill(sticker)) return trans("paster_all_skills", sticker.getHonorBonusLevels());
  // A goalkeeper has five other attributes than an outfield player, so their names tell whom the sticker suits.
  constexpr size_t maxListed = 5;
  std::vector<std::string> names;
  for (const auto& [key, points] :
       SkillItemModel::fromId(sticker.getPasterSkill()).getEffectPlus(1).entries())
    names.push_back(trans(key.text()));
  return names.size() > maxListed ? trans("allAttribute") : join(names, ", ");
}

struct PasterNode : View {
  Ui<StickerCard> sticker{this, "pasterView"};
  Ui<TerminalOnlyText> effect{this, "effect"};
  Ui<VmButton> btnUse{this, "btnUse"};

  void initView(const CardPasterModel& model) {
    sticker->initView(model);
    effect->set(withStickerType(effectOf(model), model.getPasterType()));
  }
};

struct PasterAvailableView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<PasterNode, CardPasterModel>> stickers{this, "stickers", rowCells};
};

struct PasterAvailableCtrl : CtrlOf<PasterAvailableView> {
  void init() override {
    view->stickers->fill = [this](PasterNode& row, const CardPasterModel& sticker) {
      row.sticker->btnClick->onClick([sticker] { go(StickerDetail, toGameItem(sticker), false, Value()); });
      row.btnUse->onClick([this, sticker] { run(putOn(sticker)); });
    };
  }
  void refresh() override {
    std::vector<CardPasterModel> stickers = getAvailablePasters(CardModel::owned(StickersToFit.read(args)));
    std::ranges::stable_sort(stickers, std::greater(), [](const CardPasterModel& sticker) {
      return std::tuple(sticker.getPasterType(), sticker.getPasterQuality());
    });
    view->stickers->replace(std::move(stickers));
  }
  void onEnterScene() override {
    whileShown.on(CardPastersMapModel.changed, [this] { refresh(); });
  }

  Task<> putOn(CardPasterModel sticker) {
    if (wearsCopyOf(CardModel::owned(StickersToFit.read(args)), sticker))
      showToast("paster_same_content");
    else
      co_await pasterAppend(StickersToFit.read(args), sticker.getId());
  }
};

SCREEN(StickersToFit, PasterAvailableCtrl, "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterAvailable.prefab");
REGISTER_VIEW(PasterNode, "", "Assets/MorvaneRes/Game/UI/Scene/Paster/PasterAvailableNode.prefab");

LABELS({"btnSkill/skillLvl", "level"}, {"btnAppend", "add a sticker"}, {"PasterAvailable/btnUse", "put on"},
       {"PasterAvailable", "available stickers"}, {"PasterQueue", "stickers"}, {"PasterQueue/stickers", ""});

}  // namespace
}  // namespace club::stickers
