// A piece of equipment for a card: its effect, its fragments, and the stages that drop it
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/FlippingDialog.h"
#include "features/cardDetail/Parts.h"
#include "features/cardDetail/SkillText.h"
#include "features/story/DropSource.h"
#include "features/story/Story.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "game/card/CardStrength.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/ListView.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

constexpr Endpoint cardUpgradeEquipsDirect{"card/upgradeEquipsDirect", "eid", "pcid", "slots"};

using story::DropSource;

constexpr const char* successJingle = "Card/synthesis";
constexpr Vec2 toastPosition{0, 200};
constexpr Vec2 alonePosition{0, 0}, besidePiecesPosition{-120, 0};

struct GainRow : View {
  Ui<Text> attribute{this, "attribute"}, value{this, "value"};
  void initView(const Gain& gain) {
    attribute->set(trans(gain.attribute));
    value->set("+" + gain.points.text());
  }
};

std::vector<Gain> gainsOf(const CardModel& card, const Value& slot) {
  const Value bonus = card.getEquipAbilityPlus(slot);
  std::vector<Gain> gains;
  for (const std::string_view attribute : attributeNamesOf(card))
    if (bonus.has(attribute)) gains.push_back({std::string(attribute), bonus[attribute].num()});
  return mergeIfSameForAllAttributes(std::move(gains));
}

Value sourcesOf(const Value& eid) {
  const Value stages = Value::list();
  for (const Value& source : tables()["EquipFromQuest"][eid.text()].items())
    if (source.has("questID")) stages.push(source["questID"]);
  return stages;
}

struct EquipmentView : FlippingDialog {
  Ui<Node> equipArea{this, "equipArea"};
  Ui<Image> board{equipArea, "board"}, icon{equipArea, "icon"};
  Ui<Text> name{this, "name"}, note{this, "note"}, count{this, "count"};
  Ui<Node> attributes{this, "attributes"};

  Ui<Node> pieceArea{this, "pieceArea"};
  Ui<Image> pieceBoard{pieceArea, "board"}, pieceIcon{pieceArea, "icon"};
  Ui<Text> pieceName{pieceArea, "pieceName"}, pieceCount{pieceArea, "pieceCount"},
      pieceNeed{pieceArea, "pieceNeed"};
  Ui<VmButton> btnComposite{pieceArea, "btnComposite"};

  Ui<VmButton> btnEquip{this, "btnEquip"};
  Ui<Text> equipText{btnEquip, "equipText"};
  Ui<TerminalLabel> locked{btnEquip, "(locked)"};
  Ui<ListView<DropSource>> sources{this, "sources", ListLayout{.view = {420, 300}, .cell = {420, 70}}};
  Ui<Text> originTip{this, "originTip"};

  void showEquipment(const CardModel& card, const Value& slot) {
    const Value eid = slot["eid"], row = tables().row("Equipment", eid);
    name->set(row["name"]);
    note->set(row["note"]);
    count->setCount(EquipsMapModel.getNum(eid));
    icon->sprite = pieceIcon->sprite = getEquipIcon(eid);
    board->sprite = pieceBoard->sprite = getItemQualityBoard(row["quality"]);
    refill<GainRow>(*attributes, gainsOf(card, slot["slot"]));

    const bool hasPieces = row["quality"].num() > 1;
    pieceArea->show(hasPieces);
    equipArea->position = hasPieces ? besidePiecesPosition : alonePosition;
    pieceName->set(row["name"].text() + "\n<size=15>(" + trans("piece") + ")</size>");
    pieceCount->set(EquipPieceMapModel.getNum(eid));
    pieceNeed->set(row["pieceNum"]);
    btnComposite->show(card.isOperable());
  }
  void showButton(const CardModel& card, const Value& slot) {
    const bool isAvailable = hasEquipmentForSlot(card, slot["slot"]);
    btnEquip->show(card.isOperable());
    locked->show(!slot["isEquip"].isTruthy() && !canWearEquip(card, slot["slot"]));
    ButtonColorConfig::setGradientColor(*equipText, isAvailable);
    equipText->set(trans(slot["isEquip"].isTruthy()                               ? "be_equiped"
                         : isAvailable && EquipsMapModel.getNum(slot["eid"]) <= 0 ? "piece_compositeAndEquip"
                                                                                  : "equip"));
  }
  void showSources(const Value& eid, bool opensStages) {
    const Value stages = sourcesOf(eid);
    sources->fill = [eid, opensStages](DropSource& row, const Value& stage) {
      row.initView(stage.text(), {.opensStage = opensStages, .equipment = eid.text()});
    };
    sources->refresh(stages);
    sources->show(stages.size() > 0);
    const int stagesToClear = stages.size() > 0 ? story::stagesToClearBefore({stages[0].text()}) : 0;
    originTip->show(stagesToClear > 0);
    originTip->set(trans("equip_origin_condition", stagesToClear));
  }
};

struct NoPiecesView : DialogView {
  Ui<Node> hole{this, "hole"};
  Ui<Text> tip{this, "tipText"};
  Ui<BackButton> btnClose{this, "btnClose"};
  void initView(const Value& eid) {
    hole->show(sourcesOf(eid).size() > 0);
    tip->set(trans("tip_equip1"));
  }
};
REGISTER_VIEW(NoPiecesView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Prefabs/TipEquip.prefab");

struct EquipmentCtrl : CtrlOf<EquipmentView> {
  void init() override {
    view->btnEquip->onClickIf([this] { return !slot()["isEquip"].isTruthy(); }, [this] { run(wear()); });
    view->btnComposite->onClick([this] { run(compose()); });
  }
  void refresh() override {
    const auto [id, slotId, squad] = Equipment.read(args);
    card_ = findCard(id, squad);
    if (!slot().isRecord()) return view->closeDialog();
    showAll();
    view->showSources(slot()["eid"], card_.isOperable());
  }
  void onEnterScene() override {
    whileShown.on(EquipsMapModel.changed, [this] { showAll(); });
    whileShown.on(EquipPieceMapModel.changed, [this] { showAll(); });
    whileShown.on(PlayerCardsMapModel_ResetCardModel, [this] { showAll(); });
  }

 private:
  CardModel card_;

  // Don't store the slot, because a reply can replace it.
  Value slot() const { return slotOf(card_, std::get<1>(Equipment.read(args))); }
  void showAll() {
    const Value slot = this->slot();
    if (!slot.isRecord()) return;
    view->showEquipment(card_, slot);
    view->showButton(card_, slot);
  }

  Task<> wear() {
    const Value slot = this->slot(), eid = slot["eid"], slots = Value::list({slot["slot"]});
    if (!card_.isOperable() || slot["isEquip"].isTruthy()) co_return;
    if (!hasEquipmentForSlot(card_, slot["slot"])) {
      showToast("no_equip", &toastPosition);
    } else if (!canWearEquip(card_, slot["slot"])) {
      showToast("equip_level_tip", &toastPosition);
    } else {
      const bool isOwned = EquipsMapModel.getNum(eid) > 0;
      const Reply reply = co_await (isOwned ? cardUpgradeEquips(card_.getPcid(), slots)
                                            : cardUpgradeEquipsDirect(eid, card_.getPcid(), slots));
      if (!reply.success) co_return;
      UIBgmManager::play(successJingle);
      view->leave();
    }
  }

  Task<> compose() {
    const Value eid = slot()["eid"];
    if (EquipPieceMapModel.getNum(eid) < tables().row("Equipment", eid)["pieceNum"].num()) {
      dialogs()
          .showDialog<NoPiecesView>({.mode = DialogMode::Overlay, .closesOnOutsideTouch = false})
          ->initView(eid);
      co_return;
    }
    const Reply reply = co_await req::equipIncorporate(eid);
    if (reply.success) UIBgmManager::play(successJingle);
  }
};
SCREEN(Equipment, EquipmentCtrl, "Assets/MorvaneRes/Game/UI/Scene/EquipDetail/EquipDetail.prefab");

LABELS({"TipEquip", "how to get it"}, {"EquipDetail/sources", "where to win it"},
       {"EquipDetail", "equipment"}, {"EquipDetail/count", "owned"}, {"pieceArea/pieceCount", "owned"},
       {"pieceArea/pieceNeed", "needed"}, {"btnComposite", "combine"});

ROLES({"btnComposite", irreversibleRole});

}  // namespace
}  // namespace club::cardDetail
