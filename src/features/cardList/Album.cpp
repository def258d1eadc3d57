// The album, where the player sees which cards the club has collected
#include <algorithm>
#include <set>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardList/CardCell.h"
#include "features/cardList/CardOrder.h"
#include "features/cardList/Search.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/card/CardSources.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::cardList {
namespace {

constexpr Endpoint cardIndex{"album/get"};

struct CardIndexPageView : View {
  Ui<ScreenTransitions> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Text> playerNumber{this, "playerNumber"};
  Ui<VmButton> btnSearch{this, "btnSearch"};
  Ui<Text> posText{btnSearch, "posText"};
  Ui<ListView<CardCell>> cards{this, "cards",
                               ListLayout{.view = {1018, 420}, .cell = {150, 240}, .space = {22, 25}}};
};

bool isInAlbum(const Value& row) { return row["valid"].num() == 1; }

struct CardIndexCtrl : CtrlOf<CardIndexPageView> {
  std::set<std::string> collected;
  Value search;

  Task<> requestData() override {
    const Reply album = co_await cardIndex();
    collected.clear();
    for (const Value& cid : album.val.items()) collected.insert(cid.text());
  }

  void init() override {
    view->btnSearch->onClick([this] { go(Search, search); });
    view->cards->fill = [this](CardCell& cell, const Value& cid) {
      cell.initView(CardModel::fromCatalogue(cid));
      cell.own->show(collected.contains(cid.text()));
      cell.message->show(isNeededForLetter(cid));
      cell.onClick([this, cid] { openCard(cid); });
    };
  }
  void refresh() override {
    search = savedState["search"];
    showCards(savedState["position"]);
  }
  Value stateToSave() override {
    return {{"search", search}, {"position", view->cards->getScrollNormalizedPos()}};
  }
  void onEnterScene() override {
    whileShown.on(SearchConfirmed, [this](const Value& newSearch) {
      search = newSearch;
      showCards({});
    });
  }

  void showCards(const Value& position) {
    const bool isFiltered = hasSearchCriteria(search);
    std::vector<Value> found;
    size_t totalCount = 0;
    for (const auto& [cid, row] : tables()["Card"].entries()) {
      if (!isInAlbum(row)) continue;
      ++totalCount;
      if (!isFiltered || matchesSearch(CardModel::fromCatalogue(cid), search)) found.push_back(cid);
    }
    std::ranges::sort(found, {}, [](const Value& cid) {
      return std::tuple(-tables()["Card"][cid.text()]["quality"].num(), cid.text());
    });
    view->playerNumber->set(std::to_string(collected.size()) + "/" + std::to_string(totalCount));
    view->posText->set(trans(isFiltered ? "pos_be_selected_title" : "cardIndex_select"));
    view->cards->refresh(std::move(found), position);
  }

  void openCard(const Value& cid) {
    const auto& cids = view->cards->items();
    const auto index = std::ranges::find(cids, cid) - cids.begin();
    go(CardDetail, Value::list(cids), static_cast<int>(index), Value(), 0, true);
  }
};

SCREEN(Album, CardIndexCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardIndex/CardIndexPage.prefab");

LABELS({"CardIndexCtrl", "album"}, {"CardIndexPage/playerNumber", "collected"});

ICON_LABELS({"CardIndexPage/own", "(collected)"});

}  // namespace
}  // namespace club::cardList
