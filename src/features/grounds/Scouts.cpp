// The footballers that scouts can find at each scouting level, and the player's advanced footballers that
// scouts can't find
#include <algorithm>
#include <functional>
#include <map>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/grounds/CourtBuildModel.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Unlock.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::grounds {
namespace {

constexpr Dialog<void()> ScoutList{"ui/controllers/court/courtScoutPlayer/CourtScoutPlayerInfoCtrl"},
    ExtraList{"ui/controllers/court/courtScoutPlayer/CourtScoutExtraPlayerInfoCtrl"};

constexpr size_t cardsInRow = 6;
constexpr double titleHeight = 60, rowHeight = 240;

// Returns 0 if scouts can't find the card.
int scoutLevelFor(const Value& row) {
  return row["valid"].num() == 1 ? std::max(0, row["transferCondition"].toint()) : 0;
}
int scoutLevel() { return CourtBuildModel().getBuildingLevel(CourtBuildType::ScoutBuild); }

void sortByQuality(std::vector<Value>& cids) {
  std::ranges::stable_sort(cids, std::greater(),
                           [](const Value& cid) { return CardModel::fromCatalogue(cid).getCardQuality(); });
}

std::map<int, std::vector<Value>> cardsByScoutLevel() {
  std::map<int, std::vector<Value>> byLevel;
  for (const auto& [cid, row] : tables()["Card"].entries())
    if (const int level = scoutLevelFor(row); level > 0) byLevel[level].push_back(cid);
  for (auto& [level, cids] : byLevel) sortByQuality(cids);
  return byLevel;
}

std::vector<Value> unscoutableAdvancedCards() {
  std::vector<Value> cids;
  for (const Value& pcid : PlayerCardsMapModel().getCardList()) {
    const CardModel card = CardModel::owned(pcid);
    const int requiredLevel = scoutLevelFor(card.row);
    const bool isScoutable = requiredLevel > 0 && requiredLevel <= scoutLevel();
    if (card.getValid() && card.row["transferCondition"] != "none" && card.isRebornOpen() && !isScoutable &&
        std::ranges::count(cids, card.getCid()) == 0)
      cids.push_back(card.getCid());
  }
  sortByQuality(cids);
  return cids;
}

struct CardCell : VmButton {
  Ui<PlayersCardItem> card{this, "card"};
  void initView(const Value& cid) {
    card->initView(CardModel::fromCatalogue(cid));
    onClick([cid] { go(CardDetail, Value::list({cid}), 0); });
  }
};

// ---- Available to scouts ----

struct LevelTitle : View {
  Ui<Text> titleText{this, "titleText"};
  Ui<Node> unlockObj{this, "unlockObj"};
};
struct CardRow : View {
  Ui<Node> content{this, "content"};
};

struct ScoutListView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> btnExtra{this, "btnExtra"};
  Ui<Node> hintInfo{this, "hintInfo"};
  Ui<MixedListView<>> players{this, "players", ListLayout{.view = {1100, 560}, .cell = {1100, rowHeight}}};
};

struct ScoutListCtrl : CtrlOf<ScoutListView> {
  ScoutListCtrl() { dialogStatus.hidesDialogBelow = true; }

  void init() override {
    enum Kind { Title, Cards };
    view->players->kind = [](const Value& entry) { return entry.isList() ? Cards : Title; };
    view->players->defineRowKind<LevelTitle>(Title, titleHeight, [](LevelTitle& title, const Value& level) {
      title.titleText->set(trans("scout_player_level", level));
      title.unlockObj->show(level.num() > scoutLevel());
    });
    view->players->defineRowKind<CardRow>(
        Cards, rowHeight, [](CardRow& row, const Value& cids) { refill<CardCell>(*row.content, cids); });
    view->btnExtra->onClick([] { go(ExtraList); });
    fillList();
  }
  void refresh() override { view->hintInfo->show(!isUnlocked("building")); }
  Value stateToSave() override { return view->players->getScrollNormalizedPos(); }

  void fillList() {
    std::vector<Value> entries;
    for (const auto& [level, cids] : cardsByScoutLevel()) {
      entries.emplace_back(level);
      for (size_t i = 0; i < cids.size(); ++i) {
        if (i % cardsInRow == 0) entries.push_back(Value::list());
        entries.back().push(cids[i]);
      }
    }
    view->players->refresh(entries, savedState);
  }
};
SCREEN(ScoutList, ScoutListCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/ScoutPlayerInfo.prefab");

Task<> openScouts() {
  if (co_await ensureGroundsLoaded()) go(ScoutList);
}
ROUTE(Scouts, openScouts);

// ---- Advanced cards ----

struct ExtraListView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"}, btnBack{this, "btnBack"};
  Ui<ListView<CardCell>> players{this, "players", ListLayout{.view = {1100, 560}, .cell = {180, rowHeight}}};
  Ui<TerminalLabel> none{this, "None yet. Some players appear here after four upgrades."};
};

struct ExtraListCtrl : CtrlOf<ExtraListView> {
  ExtraListCtrl() { dialogStatus.hidesDialogBelow = true; }

  void refresh() override {
    const std::vector<Value> cids = unscoutableAdvancedCards();
    view->players->refresh(cids, savedState);
    view->none->show(cids.empty());
  }
  Value stateToSave() override { return view->players->getScrollNormalizedPos(); }
};
SCREEN(ExtraList, ExtraListCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/ScoutExtraPlayerInfo.prefab");

ICON_LABELS({"unlockObj", "(still locked)"}, {"hintInfo", "Unlock your grounds to get scouts."});

LABELS({"ScoutPlayerInfo", "players your scouts can find"},
       {"ScoutPlayerInfo/btnExtra", "your advanced players"},
       {"ScoutExtraPlayerInfo", "your advanced players"});

}  // namespace
}  // namespace club::grounds
