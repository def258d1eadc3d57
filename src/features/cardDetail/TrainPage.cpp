// Training turns a card's potential into attributes. The player saves or discards each result.
#include "core/Lang.h"
#include "features/cardDetail/Look.h"
#include "features/cardDetail/Parts.h"
#include "features/cardDetail/TrainingCost.h"
#include "game/account/Stock.h"
#include "game/card/Abilities.h"
#include "game/card/CardStrength.h"
#include "host/Labels.h"
#include "host/Session.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {
namespace {

using CommonConstants::TrainItemId;

// By pcid. A result waits here until the player saves or discards it, even if he leaves the page.
struct PendingResults {
  Value results = Value::record();
};

std::string changeText(double change) {
  if (change == 0) return "";
  const std::string amount = Value(change).text();
  return change > 0 ? "<color=#c5fbb8>+" + amount + "</color>" : "<color=#e8b487>" + amount + "</color>";
}

struct AttributeBar : View {
  Ui<Text> name{this, "name"}, trainValue{this, "trainValue"}, changeValue{this, "changeValue"};
  void initView(std::string_view attribute, double trainedPoints, double change) {
    name->set(trans(std::string(attribute)));
    trainValue->set(trainedPoints);
    changeValue->set(changeText(change));
  }
};

struct TrainPageView : View {
  Ui<SkinImage> bottom{this, "bottom", "Border1"}, curveArea{this, "curveArea", "Curve_Area"},
      tagBar{this, "tagBar", "TagBar"}, tagBorder{this, "tagBorder", "Tag_Border"},
      instruction{this, "trainInstruction", "TrainInstruction"};
  Ui<Abilities> abilities{this, "abilities"};
  Ui<Node> bars{this, "bars"};
  Parts<AttributeBar> attributeBars = addParts<AttributeBar>(*bars, "p", attributeCount);
  Ui<Text> potent{this, "potent"}, potentChange{this, "potentChangeValue"}, itemCount{this, "trainItemCount"};
  Ui<Node> trainArea{this, "btnTrainArea"}, confirmArea{this, "btnConfirmArea"};
  Ui<VmButton> btnTrain{trainArea, "btnTrain"}, btnIntellect{trainArea, "trainIntellect"},
      btnSave{confirmArea, "btnSave"}, btnCancel{confirmArea, "btnCancel"};
  Ui<Text> trainText{btnTrain, "trainText"};
  Ui<TrainingCost> cost{btnTrain, "trainingCost"};

  void showCard(const CardModel& card, const CardModel& result) {
    const CardStrength strength(card);
    std::vector<Corner> corners;
    for (const std::string_view attribute : attributesInPentagonOrder(card)) {
      const Ability ability = strength.getAbility(attribute);
      const double change = result.getAbilityChange(attribute), total = ability.sum() + change;
      attributeBars[corners.size()]->initView(attribute, card.getAdvancePotential(attribute), change);
      corners.push_back({attribute, total, ability.main + ability.equip, total});
    }
    abilities->initView(corners);
  }
};

struct TrainPageCtrl : CtrlOf<TrainPageView> {
  void init() override {
    view->btnTrain->onClick([this] { run(train()); });
    view->btnSave->onClick([this] { run(save()); });
    view->btnCancel->onClick([this] { discard(); });
    view->btnIntellect->onClick([this] { go(SmartTraining, card_.getPcid()); });
  }
  void refresh() override {
    const auto [id, squad] = TrainPage.read(args);
    card_ = findCard(id, squad);
    if (!card_.exists()) return;
    showSaved();
    if (const Value result = pendingResults()[card_.getPcid().text()]; result.isRecord()) showResult(result);
  }
  void onEnterScene() override {
    whileShown.on(ItemsMapModel.changed, [this] { showItems(); });
  }

 private:
  CardModel card_;

  static Value pendingResults() { return service<PendingResults>().results; }

  void showAreas(bool hasResult) {
    view->trainArea->show(!hasResult);
    view->confirmArea->show(hasResult);
    showItems();
  }
  void showItems() { view->itemCount->setCount(ItemsMapModel.getNum(TrainItemId)); }

  void showSaved() {
    // The card's record may still contain a discarded result.
    CardModel emptyResult = card_;
    emptyResult.record = Value::record();
    showAreas(false);
    view->potent->set(trans("player_potent", potentialLeft(card_)));
    view->potentChange->set("");
    view->showCard(card_, emptyResult);
    view->cost->initView(card_);
    for (VmButton* button : {&*view->btnTrain, &*view->btnIntellect})
      button->acceptTouches(card_.isOperable());
    ButtonColorConfig::setGradientColor(*view->trainText, card_.isOperable());
  }

  void showResult(const Value& trainedCard) {
    const CardModel result = CardModel::owned(trainedCard);
    showAreas(true);
    view->potentChange->set(-result.getPendingUsedPotential());
    view->showCard(card_, result);
  }

  Task<> train() {
    if (pendingResults().has(card_.getPcid().text()) || !card_.isOperable()) co_return;
    if (!card_.isTrainOpen()) {
      showToast("trainFailTip");
    } else if (!canAffordTraining(card_)) {
      showToast("no_train_item");
    } else {
      const Reply reply = co_await cardAdvance(card_.getPcid());
      if (!reply.success) co_return;
      pendingResults().set(card_.getPcid().text(), reply.val["card"]);
      showResult(reply.val["card"]);
    }
  }

  Task<> save() {
    // Takes the result first, because the page shows the card again before the request returns.
    const Value pcid = card_.getPcid(), result = pendingResults().take(pcid.text());
    if (!(co_await cardAdvanceConfirm(pcid)).success) pendingResults().set(pcid.text(), result);
  }
  void discard() {
    pendingResults().take(card_.getPcid().text());
    showSaved();
  }
};
SCREEN(TrainPage, TrainPageCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/TrainPage.prefab");

LABELS({"TrainPage", "training"}, {"TrainPage/bars", "gained in training"}, {"TrainPage/trainValue", "#"},
       {"TrainPage/changeValue", "change #"}, {"btnTrainArea", ""}, {"btnConfirmArea", ""},
       {"trainItemCount", "vitamins"}, {"trainIntellect", "smart training"},
       {"TrainPage/potentChangeValue", "(# with this result)"}, {"btnConfirmArea/btnSave", "keep the result"},
       {"btnConfirmArea/btnCancel", "discard the result"});

ROLES({"TrainPage/btnTrain", irreversibleRole}, {"btnConfirmArea/btnSave", mainActionRole});

}  // namespace
}  // namespace club::cardDetail
