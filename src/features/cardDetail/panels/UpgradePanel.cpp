// A panel with a card's equipment, and the button that upgrades a fully equipped card
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/Advance.h"
#include "features/cardDetail/Look.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "game/requests/Cards.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

constexpr int mostSlots = 6;
constexpr double flies = 1, backAgain = 2, untilResult = 3;
constexpr Vec2 fliesTo{-800, 65};
constexpr const char* wears = "WearEquip";

struct EquipItem : VmButton {
  Ui<Image> board{this, "board"}, icon{this, "icon"};
  Ui<Text> name{this, "name"}, levelTip{this, "levelTip"};
  Ui<Node> wearSign{this, "wearSign"};
  Ui<Animator> effect{this, "effect", Clips{{wears, 1}}};

  void showEquipment(const Value& eid) {
    const Value row = tables().row("Equipment", eid);
    name->set(row["name"]);
    icon->sprite = getEquipIcon(eid);
    board->sprite = getItemQualityBoard(row["quality"]);
  }
  void initView(const CardModel& card, const Value& slot) {
    showEquipment(slot["eid"]);
    icon->color = board->color = slot["isEquip"].isTrue() ? Color{} : dimmed;
    const double needed = tables().row("Equipment", slot["eid"])["cardLvl"].num();
    const bool atHand = isReachWearEquipCondition(card, slot["slot"]), isReady = card.getLevel() >= needed;
    levelTip->show(atHand && !isReady);
    levelTip->set(trans("need_level", "Lv." + Value(needed).text()));
    wearSign->show(atHand && isReady);
  }
};

struct UpgradePanelView : View {
  Ui<Node> equipArea{this, "equipArea"};
  Parts<Node> layouts = addParts<Node>(*equipArea, "layout", mostSlots);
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
    card_ = findCard(id, Squad::from(squad));
    if (!card_.exists()) return;
    const bool isReady = card_.isOperable() && card_.isCanUpgrade();
    view->btnUpgrade->onPointEventHandle(isReady);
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
  Value before_;

  void showEquips(const Value& id, const Value& squad) {
    const Value slots = card_.getEquips();
    const std::vector<size_t> fresh = newlyEquippedSlots(std::exchange(before_, card_.record.clone()), card_);
    for (size_t i = 0; i < view->layouts.size(); ++i) view->layouts[i]->show(i + 1 == slots.size());
    if (slots.size() == 0 || slots.size() > view->layouts.size()) return;
    refill<EquipItem>(
        *view->layouts[slots.size() - 1], slots, [&](EquipItem& item, const Value& slot, size_t index) {
          item.initView(card_, slot);
          item.onClick([id, squad, slot] { go(EquipmentItem, id, slot["slot"].toint(), squad); });
          if (std::ranges::count(fresh, index) > 0) item.effect->play(wears);
        });
  }

  Task<> upgrade() {
    if (!card_.isOperable() || !card_.isCanUpgrade()) co_return;
    const Value before = card_.record.clone();  // the reply changes the record in place
    const Reply upgraded = co_await req::cardUpgrade(card_.getPcid());
    if (!upgraded.success) co_return;
    run(flyAway(before["equips"]));
    {
      const InputLock playing{this};
      co_await seconds(untilResult);
    }
    showUpgradeResult(card_);
  }
  Task<> flyAway(Value worn) {
    view->equipArea->hide();
    refill<EquipItem>(*view->effectArea, worn, [](EquipItem& item, const Value& slot) {
      item.showEquipment(slot["eid"]);
      tween(item, flies, Ease::InBack).to(item.position.x, fliesTo.x).to(item.position.y, fliesTo.y);
    });
    co_await seconds(flies);
    view->effectArea->clearChildren();
    co_await seconds(backAgain - flies);
    view->equipArea->show();
  }
};
SCREEN(UpgradePanel, UpgradePanelCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/AdvanceGroupJp.prefab");

ROLES({"AdvanceGroupJp/btnUpgrade", irreversibleRole});

ICON_LABELS({"wearSign", "(ready to equip)"});

}  // namespace
}  // namespace club::cardDetail
