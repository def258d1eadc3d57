// The dialog that the equipment panel opens for a piece of equipment
#include "core/Tables.h"
#include "features/cardDetail/panels/Panels.h"
#include "features/story/DropSource.h"
#include "game/account/Stock.h"
#include "game/card/Abilities.h"
#include "game/card/CardCare.h"
#include "game/card/CardStrength.h"
#include "game/items/ItemBox.h"
#include "game/requests/Shared.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

struct ItemView : DialogView {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"}, note{this, "note"};
  Ui<Abilities> abilities{this, "abilities"};
  Ui<Node> commonPart{this, "commonPart"}, piecePart{this, "piecePart"};
  Ui<ItemBox> pieceBox{piecePart, "pieceBox"};
  Ui<Text> pieceCount{piecePart, "pieceCount"};
  Ui<Node> commonSources{commonPart, "sources"}, pieceSources{piecePart, "sources"};
  Ui<VmButton> btnUse{this, "btnUse"}, btnComposite{this, "btnComposite"};
  Ui<Text> useText{btnUse, "useText"}, compositeText{btnComposite, "compositeText"};
  Ui<Node> useLight{btnUse, "light"}, compositeLight{btnComposite, "light"};
  Ui<BackButton> btnClose{this, "btnClose"};

  static void enable(VmButton& button, Text& label, bool isEnabled) {
    button.acceptTouches(isEnabled);
    label.color = isEnabled ? readyTextColor : notReadyTextColor;
  }
  void showAbilities(const CardModel& card, const Value& slot) {
    const CardStrength strength(card);
    const Value gains = card.getEquipAbilityPlus(slot);
    std::vector<Corner> corners;
    for (const std::string_view attribute : attributesInListOrder(card)) {
      const Ability ability = strength.getAbility(attribute);
      const double value = ability.main + ability.equip;  // without points from training
      corners.push_back(
          {attribute, gains.has(attribute) ? "+" + gains[attribute].text() : "-", value, value});
    }
    abilities->initView(corners);
  }
};

struct ItemCtrl : CtrlOf<ItemView> {
  ItemCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->btnUse->onClick([this] { run(wear()); });
    view->btnComposite->onClick([this] { run(compose()); });
  }
  void refresh() override {
    const auto [id, slotNumber, squad] = EquipmentItem.read(args);
    card_ = findCard(id, squad);
    slot_ = slotOf(card_, slotNumber);
    showAll();
  }
  void onEnterScene() override {
    whileShown.on(EquipsMapModel.changed, [this] { showAll(); });
    whileShown.on(EquipPieceMapModel.changed, [this] { showAll(); });
  }

 private:
  CardModel card_;
  Value slot_;

  void showAll() {
    if (!card_.exists() || !slot_.isRecord()) return;
    const Value eid = slot_["eid"], row = tables().row("Equipment", eid);
    const double pieceCount = EquipPieceMapModel.getNum(eid), requiredCount = row["pieceNum"].num();
    const bool hasPieces = requiredCount > 1, isOwn = card_.isOperable();
    view->box->initView(GameItem::owned("eqs", eid), {.isNamedBeside = true});
    view->name->set(row["name"]);
    view->note->set(row["note"]);
    view->commonPart->show(!hasPieces);
    view->piecePart->show(hasPieces);
    view->pieceBox->initView(GameItem::owned("equipPiece", eid));
    view->pieceCount->set(Value(pieceCount).text() + " / " + Value(requiredCount).text());
    view->showAbilities(card_, slot_["slot"]);

    const bool canWear = canWearEquip(card_, slot_["slot"]),
               canUse = isOwn && canWear && EquipsMapModel.getNum(eid) > 0,
               canCompose = isOwn && hasPieces && pieceCount >= requiredCount;
    ItemView::enable(*view->btnUse, *view->useText, canUse);
    ItemView::enable(*view->btnComposite, *view->compositeText, canCompose);
    view->useLight->show(canUse);
    view->compositeLight->show(canCompose && !canUse && canWear);
    showSources(eid, hasPieces);
  }
  void showSources(const Value& eid, bool hasPieces) {
    const Value stages = tables()["EquipFromQuest"][eid.text()];
    const auto fill = [&](story::DropSource& row, const Value& source) {
      row.initView(source["questID"].text(), {.opensStage = card_.isOperable(), .equipment = eid.text()});
    };
    if (hasPieces)
      refill<story::SmallDropSource>(*view->pieceSources, stages, fill);
    else
      refill<story::DropSource>(*view->commonSources, stages, fill);
  }

  Task<> wear() {
    UISoundManager::play("Player/encourageSound", 1);
    const Reply reply = co_await cardUpgradeEquips(card_.getPcid(), Value::list({slot_["slot"]}));
    if (reply.success) view->closeDialog();
  }
  Task<> compose() { co_await req::equipIncorporate(slot_["eid"]); }
};
SCREEN(EquipmentItem, ItemCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemDetail/ItemDetail.prefab");

}  // namespace
}  // namespace club::cardDetail
