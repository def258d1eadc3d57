// The club's cards. The player can view, sell or lock them, and use fragments of cards and stickers.
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/cardList/CardCell.h"
#include "features/cardList/CardOrder.h"
#include "features/cardList/Pieces.h"
#include "features/cardList/Search.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/card/CardCare.h"
#include "game/card/CardLocks.h"
#include "game/card/CardSale.h"
#include "game/card/CardSources.h"
#include "game/guide/GuideModel.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::cardList {
namespace {

constexpr Endpoint cardLock{"card/lock", "tpcid", "lock"};  // `lock`: 1 locks, 0 unlocks

constexpr ListLayout fullWidth{.view = {1018, 420}, .cell = {150, 240}, .space = {22, 25}},
    besideSalePanel{.view = {820, 420}, .cell = {150, 240}, .space = {15, 25}};

struct SalePanel : View {
  Ui<Text> selectCount{this, "selectCount"}, totalValue{this, "totalValue"};
  Ui<VmButton> btnSell{this, "btnSell"}, btnCancel{this, "btnCancel"};
};

struct OwnedCardsView : View {
  Ui<ScreenTransitions> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup", ButtonGroup::Names{"list", "sell", "lock", "piece"}};
  Ui<Text> playerNumber{this, "playerNumber"};
  Ui<VmButton> btnPlayerLimit{this, "btnPlayerLimit"};

  Ui<Node> boardArea{this, "boardArea"};
  Ui<TerminalLabel> lockHint{boardArea, "Select players to lock them. Locked players can't be sold."};
  Ui<SortBar> sorts{boardArea, "sortMenuView",
                    SortBar::Names{"default", "power", "quality", "name", "obtained"}};
  Ui<VmButton> btnSearch{boardArea, "btnSearch"};
  Ui<Text> posText{btnSearch, "posText"};
  Ui<ListView<CardCell>> cards{boardArea, "cards", fullWidth};
  Ui<SalePanel> sellConfirm{boardArea, "sellConfirm"};

  Ui<PiecePanel> pieces{this, "pieceView"};
};

struct OwnedCardsCtrl : CtrlOf<OwnedCardsView> {
  std::string tab;
  SortOrder sorting;
  Value search;
  std::vector<Value> forSale;  // includes selected cards that the current search hides

  void init() override {
    view->menu->bindMenuItems([this](const Value& tag) { switchTab(tag.text()); });
    view->btnPlayerLimit->onClick([] { go(Capacity); });
    view->btnSearch->onClick([this] { go(Search, search); });
    view->sorts->descendingOnlyField = "default";
    view->sorts->onChange = [this](const SortOrder& chosen) {
      sorting = chosen;
      sort();
    };
    view->cards->fill = [this](CardCell& cell, const Value& pcid) { fill(cell, CardModel::owned(pcid)); };
    view->sellConfirm->btnSell->onClick([this] { run(sell()); });
    view->sellConfirm->btnCancel->onClick([this] { clearSelection(); });
  }

  void refresh() override {
    const Value saved = savedStateOr({{"tab", "list"}, {"sorting", SortOrder{"default", true}}});
    sorting = SortOrder::from(saved["sorting"]);
    search = saved["search"];
    forSale = saved["forSale"].elements();
    std::erase_if(forSale, [](const Value& pcid) {
      const CardModel card = CardModel::owned(pcid);
      return !card.exists() || isNotForSale(card);
    });
    view->menu->selectMenuItem(saved["tab"]);
    view->sorts->select(sorting);
    view->cards->canScroll = !isGuideInProgress("main");
    showTab(saved["tab"].text());
    showCardCount();
    sort(saved["position"]);
  }
  Value stateToSave() override {
    return {{"tab", tab},
            {"sorting", sorting},
            {"search", search},
            {"forSale", Value::list(forSale)},
            {"position", view->cards->getScrollNormalizedPos()}};
  }

  void onEnterScene() override {
    whileShown.on(SearchConfirmed, [this](const Value& newSearch) {
      search = newSearch;
      sort();
    });
    whileShown.on(PlayerCardsMapModel_ResetCardModel, [this] { view->cards->refillAll(); });
    whileShown.on(PlayerCardsMapModel_AddCardData, [this](const Value& pcid) {
      view->cards->addItem(pcid);
      showCardCount();
    });
    whileShown.on(PlayerCardsMapModel_RemoveCardData, [this](const Value& pcids) { removeCards(pcids); });
    whileShown.on(PlayerCapacity_Change, [this] { showCardCount(); });
  }

  // ---- The list ----

  void sort(const Value& position = {}) {
    std::vector<CardModel> found;
    for (const Value& pcid : PlayerCardsMapModel().getCardList())
      if (CardModel card = CardModel::owned(pcid); matchesSearch(card, search))
        found.push_back(std::move(card));
    view->posText->set(trans(hasSearchCriteria(search) ? "pos_be_selected_title" : "cardIndex_select"));
    view->cards->refresh(sortedCardIds(found, sorting), position);
  }

  void showCardCount() {
    const double slotCount =
        PlayerInfoModel().getCardNumberLimit() + PlayerGenericModel().getPlayerCapacity();
    view->playerNumber->set(std::to_string(PlayerCardsMapModel().getCardList().size()) + "/" +
                            Value(slotCount).text());
  }

  void removeCards(const Value& pcids) {
    const auto isGone = [&](const Value& pcid) { return pcids.hasElement(pcid.text()); };
    std::vector<Value> remaining = view->cards->items();
    std::erase_if(remaining, isGone);
    std::erase_if(forSale, isGone);
    view->cards->replace(std::move(remaining));
    showCardCount();
    showSale();
  }

  // ---- The tabs ----

  void switchTab(const std::string& chosen) {
    if (chosen == tab) return;
    forSale.clear();
    const bool wasPieceTab = tab == "piece";
    showTab(chosen);
    if (!wasPieceTab) return;
    // After a visit to the fragments, only the positions of the search remain.
    search = {{"positions", search["positions"]}};
    sort();
  }

  void showTab(const std::string& chosen) {
    tab = chosen;
    view->boardArea->show(tab != "piece");
    view->pieces->show(tab == "piece");
    view->sellConfirm->show(tab == "sell");
    view->lockHint->show(tab == "lock");
    if (tab == "piece") return view->pieces->refresh();
    showSale();
    view->cards->reset(tab == "sell" ? besideSalePanel : fullWidth);
  }

  void fill(CardCell& cell, const CardModel& card) {
    cell.initView(card);
    cell.showSortDetails(card, sorting.field);
    if (tab == "list") cell.redPoint->show(!isGuideInProgress("main") && hasSign(card));
    if (tab == "lock") cell.showLock(card);
    if (tab == "sell") cell.showSaleDetails(card, isForSale(card.getPcid()));
    cell.acceptTouches(tab == "list" || !isBlocked(card));
    cell.onClick([this, pcid = card.getPcid()] { click(CardModel::owned(pcid)); });
  }

  bool isBlocked(const CardModel& card) const {
    return tab == "sell" ? isNotForSale(card) : isLockedAsStarter(card) || isLockedAsSubstitute(card);
  }

  void click(const CardModel& card) {
    if (tab == "list") openCard(card);
    if (tab == "lock") run(lock(card));
    if (tab == "sell") run(toggleForSale(card));
  }

  void openCard(const CardModel& card) {
    const auto& ids = view->cards->items();
    const auto found = std::ranges::find(ids, card.getPcid().text(), &Value::text);
    go(CardDetail, Value::list(ids), static_cast<int>(found - ids.begin()));
  }

  Task<> lock(CardModel card) {
    const int newLock = isLocked(card, LockType::PlayerLock) ? 0 : 1;
    const Reply changed = co_await cardLock(card.getPcid(), newLock);
    if (changed.success && changed.val.isRecord()) PlayerCardsMapModel().resetCardData(changed.val);
  }

  // ---- Selling ----

  bool isForSale(const Value& pcid) const {
    return std::ranges::count(forSale, pcid.text(), &Value::text) > 0;
  }

  void showSale() {
    view->sellConfirm->selectCount->set(trans("select_player_num", forSale.size()));
    view->sellConfirm->totalValue->set("€" + formatNumWithUnit(salePrice(forSale)));
    view->sellConfirm->btnCancel->acceptTouches(!forSale.empty());
  }
  void clearSelection() {
    forSale.clear();
    view->cards->refillAll();
    showSale();
  }
  Task<> sell() {
    if (co_await sellCards(forSale, "sale_player_tip")) clearSelection();
  }

  Task<> toggleForSale(CardModel card) {
    const Value pcid = card.getPcid();
    if (!isForSale(pcid)) {
      if (!co_await confirmSelection(card)) co_return;
      forSale.push_back(pcid);
    } else {
      std::erase_if(forSale, [&](const Value& each) { return each.text() == pcid.text(); });
    }
    view->cards->refillAll();
    showSale();
  }
  static Task<bool> confirmSelection(CardModel card) {
    if (const std::string text = reasonAgainstGivingAway(card, "player_sell_tip5", "player_sell_tip2");
        !text.empty()) {
      showAlertPop("tips", trans(text, card.getName()));
      co_return false;
    }
    if (!isNeededForLetter(card.getCid())) co_return true;
    co_return co_await askToConfirm("tips", trans("player_sell_tip", card.getName()));
  }
};

REGISTER_VIEW(CardCell, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerList/Player.prefab");
SCREEN(OwnedCards, OwnedCardsCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerList/PlayerListCanvas.prefab");

LABELS({"sellConfirm", "sale"}, {"playerNumber", "players"}, {"sellConfirm/btnCancel", "clear selection"},
       {"btnPlayerLimit", "more player slots"}, {"menuButtonGroup/list", "view"},
       {"menuButtonGroup/piece", "fragments"}, {"PlayerListMainCtrl", "players"},
       {"PlayerListCanvas/cards", "cards"}, {"sortMenuView", "order"}, {"sortMenuView/default", "by line-up"},
       {"sortMenuView/obtained", "newest"});

ROLES({"PlayerListCanvas/0", mainActionRole}, {"sellConfirm", barRole});

ICON_LABELS({"cards/sell", "(for sale)"}, {"sortMenuView/up", "(reversed)"}, {"sortMenuView/down", ""});

}  // namespace
}  // namespace club::cardList
