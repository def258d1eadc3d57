// Lets the player select the copy of a card that a rebirth uses up.
#include <algorithm>

#include "core/Lang.h"
#include "features/cardDetail/Parts.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Unlock.h"
#include "game/card/CardFace.h"
#include "game/card/CardLocks.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

struct Copy {
  CardModel card;
  RebirthCopyRule rule = {};

  bool hasTooManyAscensions() const { return !rule.allowsAscensions(card.getAscensions()); }
  bool hasEnoughUpgrades() const { return rule.hasEnoughUpgrades(card.getUpgrade()); }
  bool isAvailable() const { return !isNotForSale(card) && !hasTooManyAscensions(); }
};

std::vector<Copy> copiesFor(const CardModel& card) {
  std::vector<Copy> copies;
  const RebirthCopyRule rule = copyForNextRebirth(card.getAscensions());
  for (const Value& pcid : PlayerCardsMapModel().getSameCardList(card.getCid()).items())
    if (pcid.text() != card.getPcid().text()) copies.push_back({CardModel::owned(pcid), rule});
  std::ranges::stable_partition(
      copies, [](const Copy& copy) { return copy.isAvailable() && copy.hasEnoughUpgrades(); });
  return copies;
}

struct CopyRow : View {
  Ui<VmButton> btnClick{this, "btnArea"};
  Ui<PlayersCardItem> card{btnClick, "cardParent"};
  Ui<CardName> name{this, "name"};
  Ui<Text> tips{this, "txtTips"};
  Ui<Node> mask{this, "mask"}, lockState{this, "lockState"}, checkMark{this, "checkMark"};

  CopyRow() { card->showName(false); }
  void initView(const Copy& copy) {
    const CardLock lock = getLockState(copy.card);
    const std::string reason = lock != CardLock::None        ? lockReason(lock)
                               : copy.hasTooManyAscensions() ? trans("rebornChoose_tips5")
                               : !copy.hasEnoughUpgrades()   ? trans("rebornChoose_tips1")
                                                             : "";
    card->initView(copy.card);
    name->set(copy.card.getName());
    lockState->show(lock != CardLock::None);
    mask->show(!reason.empty());
    tips->set(reason);
  }
  void mark(bool isChosen) { checkMark->show(isChosen); }
};

struct MaterialView : DialogView {
  Ui<Node> cardArea{this, "cardArea"}, noCardArea{this, "noCardArea"};
  Ui<PickList<CopyRow, Copy>> copies{cardArea, "scroll", ListLayout{.view = {600, 500}, .cell = {180, 240}}};
  Ui<PlayersCardItem> chosen{this, "cardParent"};
  Ui<Node> selectTip{this, "selectTip"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"}, btnTransfer{this, "btnTransfer"}, btnGacha{this, "btnGacha"};
  Ui<Text> confirmText{btnConfirm, "confirmText"};
  Ui<BackButton> btnClose{this, "btnClose"};

  void showChoice(const CardModel& copy) {
    const bool isChosen = copy.exists();
    chosen->show(isChosen);
    selectTip->show(!isChosen);
    if (isChosen) chosen->initView(copy);
    btnConfirm->acceptTouches(isChosen);
    ButtonColorConfig::setGradientColor(*confirmText, isChosen);
  }
};

struct MaterialCtrl : CtrlOf<MaterialView> {
  MaterialCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->copies->canSelect = [this](const Copy& copy) { return requireUsable(copy); };
    view->copies->onSelectionChange = [this](const Copy& copy) { view->showChoice(copy.card); };
    view->btnConfirm->onClick([this] {
      if (!view->copies->hasSelection()) return;
      send(MaterialChosen, view->copies->selectedItem().card.getPcid());
      view->closeDialog();
    });
    view->btnGacha->onClick([] { go(Shop, "gacha"); });
    view->btnTransfer->onClick([] { go(TransferMarket); });
  }

  void refresh() override {
    const auto [pcid, chosen] = Material.read(args);
    const CardModel card = CardModel::owned(pcid);
    if (!card.exists()) return view->closeDialog();
    const std::vector<Copy> copies = copiesFor(card);
    view->cardArea->show(!copies.empty());
    view->noCardArea->show(copies.empty());
    view->btnTransfer->acceptTouches(isUnlocked("transfer"));
    view->copies->refresh(copies);
    const bool restoresChoice = !chosen.isAbsent() && getLoadType() != LoadType::Pop;
    for (size_t index = 0; index < copies.size(); ++index)
      if (restoresChoice && copies[index].card.getPcid() == chosen) view->copies->select(index);
  }

 private:
  bool requireUsable(const Copy& copy) {
    if (!copy.isAvailable()) return false;
    if (const std::string text = reasonAgainstGivingAway(copy.card, "player_sell_tip6", "player_sell_tip3");
        !text.empty()) {
      showAlertPop("tips", trans(text, copy.card.getName()));
      return false;
    }
    if (!copy.hasEnoughUpgrades()) run(offerToUpgrade(copy));
    return copy.hasEnoughUpgrades();
  }
  Task<> offerToUpgrade(Copy copy) {
    if (co_await askToConfirm("card_ascend_title", trans("card_ascend_content", copy.rule.minUpgrades)))
      go(CardDetail, Value::list({copy.card.getPcid()}));
  }
};
SCREEN(Material, MaterialCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/RebornPlayerChoose.prefab");

LABELS({"btnTransfer", "transfer market"}, {"RebornPlayerChooseCtrl", "select a second card"},
       {"RebornPlayerChoose/btnGacha", "recruit"});

ROLES({"RebornPlayerChoose/scroll", optionsRole});

ICON_LABELS({"lockState", "(locked)"}, {"RebornPlayerChoose/checkMark", "(chosen)"},
            {"RebornPlayerChoose/noCardArea", "You have no second card."});

}  // namespace
}  // namespace club::cardDetail
