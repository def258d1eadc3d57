// A dialog in which the player selects one of several cards
#include <algorithm>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/card/CardFace.h"
#include "game/card/CardLocks.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

struct ChoiceFrame : View {
  Ui<PlayersCardItem> card{this, "card"};
  Ui<CardName> name{this, "name"};
  Ui<Text> lockText{this, "lockText"};
  Ui<Node> checkMark{this, "checkMark"};
  Ui<VmButton> btnClick{this, "btnClick"};

  ChoiceFrame() { card->showName(false); }
  void initView(const Value& pcid) {
    const CardModel model = CardModel::owned(pcid);
    card->initView(model);
    name->set(model.getName());
    lockText->set(lockReason(getLockState(model)));
  }
  void mark(bool chosen) { checkMark->show(chosen); }
};

struct CardChoiceView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<PickList<ChoiceFrame>> cards{this, "cards",
                                  ListLayout{.view = {640, 480}, .cell = {150, 230}, .space = {10, 10}}};
  Ui<Node> noCardArea{this, "noCardArea"};
  Ui<PlayersCardItem> chosen{this, "chosen"};
  Ui<Text> chosenName{this, "chosenName"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
};

struct CardChoiceCtrl : CtrlOf<CardChoiceView> {
  Value refusalReasons;
  std::string hint;

  CardChoiceCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->chosen->showName(false);
    view->cards->fill = [this](ChoiceFrame& row, const Value& pcid) {
      row.btnClick->acceptTouches(!isLocked(pcid));
    };
    view->cards->canSelect = [this](const Value& pcid) { return requireAllowed(pcid); };
    view->cards->onSelectionChange = [this](const Value& pcid) { showChosen(pcid); };
    view->btnConfirm->onClick([this] {
      if (view->cards->hasSelection())
        close(view->cards->selectedItem());
      else
        showToast("paster_choose_content");
    });
  }

  void refresh() override {
    const auto [pcids, current, reasons] = CardChoice.read(args);
    refusalReasons = reasons;
    view->noCardArea->show(pcids.size() == 0);
    const bool canChoose =
        std::ranges::any_of(pcids.elements(), [this](const Value& pcid) { return !isLocked(pcid); });
    hint = canChoose ? trans("target_player") : pcids.size() > 0 ? trans("target_player_locked") : "";
    view->btnConfirm->acceptTouches(canChoose);
    view->cards->refresh(pcids);
    const auto& items = view->cards->items();
    const auto place = std::ranges::find(items, current.num(), &Value::num);
    if (place != items.end()) view->cards->select(static_cast<size_t>(place - items.begin()));
  }

  // The row itself shows why a card is locked, so the reason is empty.
  bool isLocked(const Value& pcid) const {
    const Value reason = refusalReasons[pcid.text()];
    return !reason.isAbsent() && reason.text().empty();
  }

  bool requireAllowed(const Value& pcid) const {
    const Value reason = refusalReasons[pcid.text()];
    if (!reason.isAbsent()) showAlertPop("tips", reason.text());
    return reason.isAbsent();
  }

  void showChosen(const Value& pcid) {
    view->chosen->show(!pcid.isAbsent());
    view->chosenName->set(pcid.isAbsent() ? hint : CardModel::owned(pcid).getName());
    if (!pcid.isAbsent()) view->chosen->initView(CardModel::owned(pcid));
  }
};

SCREEN(CardChoice, CardChoiceCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/TargetPlayerChoose.prefab");

ICON_LABELS({"TargetPlayerChoose/checkMark", "(chosen)"},
            {"TargetPlayerChoose/noCardArea", "No player is available."});

LABELS({"CardChoiceCtrl", "select a player"});

ROLES({"TargetPlayerChoose/cards", optionsRole});

}  // namespace
}  // namespace club
