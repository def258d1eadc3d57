// A panel with a card's equipment, and the button that upgrades a fully equipped card
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/EquipmentAndSkills.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/AssetFinder.h"
#include "game/Dimmed.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

constexpr double flightTime = 1, returnTime = 2, resultTime = 3;  // seconds after the upgrade
constexpr Vec2 flightTarget{-800, 65};
constexpr const char* wearClip = "WearEquip";

struct EquipItem : VmButton {
  Ui<Image> board{this, "board"}, icon{this, "icon"};
  Ui<Text> name{this, "name"}, levelTip{this, "levelTip"};
  Ui<Node> wearSign{this, "wearSign"};
  Ui<Animator> effect{this, "effect", Clips{{wearClip, 1}}};

  void showEquipment(const Value& eid) {
    const Value row = tables().row("Equipment", eid);
    name->set(row["name"]);
    icon->sprite = getEquipIcon(eid);
    board->sprite = getItemQualityBoard(row["quality"]);
  }
  void initView(const CardModel& card, const Value& slot) {
    showEquipment(slot["eid"]);
    icon->color = board->color = slot["isEquip"].isTruthy() ? Color{} : dimmed;
    const double requiredLevel = tables().row("Equipment", slot["eid"])["cardLvl"].num();
    const bool isAvailable = hasEquipmentForSlot(card, slot["slot"]),
               isReady = card.getLevel() >= requiredLevel;
    levelTip->show(isAvailable && !isReady);
    levelTip->set(trans("need_level", "Lv." + Value(requiredLevel).text()));
    wearSign->show(isAvailable && isReady);
  }
};

struct UpgradePanelView : View {
  Ui<Node> equipArea{this, "equipArea"};
  Parts<Node> layouts = addParts<Node>(*equipArea, "layout", maxSlots);  // one for each number of slots
  Ui<Node> effectArea{this, "effectArea"};
  Ui<VmButton> btnUpgrade{this, "btnUpgrade"};
  Ui<Text> upgradeText{btnUpgrade, "upgradeText"};
};

struct UpgradePanelCtrl : CtrlOf<UpgradePanelView> {
  void init() override {
    view->btnUpgrade->onClick([this] { run(upgrade()); });
  }
  void refresh() override {
    const auto [id, squad] = UpgradePanel.read(args);
    card_ = findCard(id, squad);
    if (!card_.exists()) return;
    const bool isReady = card_.isOperable() && card_.canUpgrade();
    view->btnUpgrade->acceptTouches(isReady);
    view->upgradeText->color = isReady ? readyTextColor : notReadyTextColor;
    showEquips(id, squad);
  }
  void onEnterScene() override {
    for (const auto& event : {PlayerCardsMapModel_ResetCardModel, PlayerCardsMapModel_ResetCardLevelData})
      whileShown.on(event, [this] { refresh(); });
    for (const CountStock* stock : {&EquipsMapModel, &EquipPieceMapModel})
      whileShown.on(stock->changed, [this] { refresh(); });
  }

 private:
  CardModel card_;
  Value displayedRecord_;

  void showEquips(const Value& id, const Value& squad) {
    const Value slots = card_.getEquips();
    const std::vector<size_t> newSlots =
        newlyEquippedSlots(std::exchange(displayedRecord_, card_.record.clone()), card_);
    for (size_t i = 0; i < view->layouts.size(); ++i) view->layouts[i]->show(i + 1 == slots.size());
    if (slots.size() == 0 || slots.size() > view->layouts.size()) return;
    refill<EquipItem>(
        *view->layouts[slots.size() - 1], slots, [&](EquipItem& item, const Value& slot, size_t index) {
          item.initView(card_, slot);
          item.onClick([id, squad, slot] { go(EquipmentItem, id, slot["slot"].toint(), squad); });
          if (std::ranges::count(newSlots, index) > 0) item.effect->play(wearClip);
        });
  }

  Task<> upgrade() {
    if (!card_.isOperable() || !card_.canUpgrade()) co_return;
    const Value before = card_.record.clone();  // the reply changes the record in place
    const Reply reply = co_await cardUpgrade(card_.getPcid());
    if (!reply.success) co_return;
    run(flyAway(before["equips"]));
    {
      const ClickLock playing{this};
      co_await seconds(resultTime);
    }
    showUpgradeResult(card_);
  }
  Task<> flyAway(Value slots) {
    view->equipArea->hide();
    refill<EquipItem>(*view->effectArea, slots, [](EquipItem& item, const Value& slot) {
      item.showEquipment(slot["eid"]);
      tween(item, flightTime, Ease::InBack)
          .to(item.position.x, flightTarget.x)
          .to(item.position.y, flightTarget.y);
    });
    co_await seconds(flightTime);
    view->effectArea->clearChildren();
    co_await seconds(returnTime - flightTime);
    view->equipArea->show();
  }
};
SCREEN(UpgradePanel, UpgradePanelCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/AdvanceGroupJp.prefab");

LABELS({"PlayerUpgradeCtrl", "equipment"});

ROLES({"AdvanceGroupJp/btnUpgrade", irreversibleRole});

ICON_LABELS({"wearSign", "(ready to equip)"});

}  // namespace
}  // namespace club::cardDetail
