// A panel for training a card's attributes. The player saves or discards each result.
#include <cmath>

#include "core/Lang.h"
#include "features/cardDetail/TrainingCost.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/account/Stock.h"
#include "game/card/Abilities.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {
namespace {

using CommonConstants::TrainItemId;

constexpr Color gainColor = rgb(145, 250, 90), lossColor = rgb(250, 65, 65);

void showChange(Text& text, double change) {
  const std::string amount = Value(std::abs(change)).text();
  text.set(change == 0 ? "" : (change > 0 ? "+" : "-") + amount);
  text.color = change > 0 ? gainColor : lossColor;
}

struct TrainRow : View {
  Ui<Text> name{this, "name"}, trained{this, "trained"}, change{this, "change"};
};

struct TrainPanelView : View {
  Parts<TrainRow> rows = addParts<TrainRow>(*this, "a", attributeCount);
  Ui<Text> potent{this, "potent"}, potentChange{this, "potentChange"};
  Ui<Node> groupBreak{this, "groupBreak"}, groupSave{this, "groupSave"};
  Ui<VmButton> btnBreak{groupBreak, "btnBreak"}, btnSave{groupSave, "btnSave"},
      btnCancel{groupSave, "btnCancel"};
  Ui<Text> breakText{btnBreak, "breakText"};
  Ui<TrainingCost> cost{btnBreak, "trainingCost"};
  Ui<Node> timesBottom{groupBreak, "breakTimesBottom"}, itemsBottom{groupBreak, "breakItemNumBottom"};
  Ui<Text> times{groupBreak, "breakTimes"}, items{groupBreak, "breakItemNum"};
  Ui<Node> freeEffect{this, "freeEffect"}, itemEffect{this, "itemEffect"};

  void showCard(const CardModel& card, const CardModel* result) {
    const Attributes attributes = attributesInListOrder(card);
    for (size_t i = 0; i < rows.size(); ++i) {
      rows[i]->name->set(trans(std::string(attributes[i])));
      rows[i]->trained->set(card.getAdvancePotential(attributes[i]));
      showChange(*rows[i]->change, result ? result->getAbilityChange(attributes[i]) : 0);
    }
    potent->set(potentialLeft(card));
    showChange(*potentChange, result ? -result->getPendingUsedPotential() : 0);
    groupBreak->show(!result);
    groupSave->show(result);
    showTries(card);
  }
  void showTries(const CardModel& card) {
    const int freeCount = card.getFreeTrainings();
    const double ownedCount = ItemsMapModel.getNum(TrainItemId);
    const bool hasFree = freeCount > 0, hasItems = !hasFree && ownedCount > 0;
    times->set(freeCount);
    items->set(ownedCount);
    freeEffect->show(hasFree);
    itemEffect->show(hasItems);
    timesBottom->show(!hasFree);
    itemsBottom->show(!hasItems);
    cost->initView(card);
    const bool isReady = card.isOperable() && (hasFree || hasItems);
    btnBreak->acceptTouches(isReady);
    breakText->color = isReady ? readyTextColor : notReadyTextColor;
  }
};

struct TrainPanelCtrl : CtrlOf<TrainPanelView> {
  void init() override {
    view->btnBreak->onClick([this] { run(train()); });
    view->btnSave->onClick([this] { run(save()); });
    view->btnCancel->onClick([this] { view->showCard(card_, nullptr); });
  }
  void refresh() override {
    const auto [id, squad] = TrainPanel.read(args);
    card_ = findCard(id, squad);
    view->show(card_.exists() && card_.isTrainOpen());
    if (card_.exists()) view->showCard(card_, nullptr);
  }

 private:
  CardModel card_;

  Task<> train() {
    if (!canAffordTraining(card_)) {
      showToast("no_train_item");
      co_return;
    }
    const Reply reply = co_await cardAdvance(card_.getPcid());
    if (!reply.success) co_return;
    const CardModel result = CardModel::owned(reply.val["card"]);
    view->showCard(card_, &result);
  }
  Task<> save() {
    const Reply reply = co_await cardAdvanceConfirm(card_.getPcid());
    if (!reply.success) co_return;
    report("CardPotential");
    view->showCard(card_, nullptr);
  }
};
SCREEN(TrainPanel, TrainPanelCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/BreakThroughJp.prefab");

LABELS({"BreakThroughCtrl", "training"}, {"groupBreak/breakTimes", "free sessions"},
       {"groupBreak/breakItemNum", "vitamins"}, {"btnBreak", "train"});

ROLES({"BreakThroughJp/btnBreak", irreversibleRole});

}  // namespace
}  // namespace club::cardDetail
