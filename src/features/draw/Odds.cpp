// The cards that the player can get from a draw
#include <algorithm>
#include <tuple>

#include "core/Tables.h"
#include "features/draw/Draw.h"
#include "features/store/TimeBadge.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::draw {
namespace {

struct Chance {
  Value cid, leavesAt = {};
  bool isCertain = false, hasBoostedQuality = false, isBoosted = false;
};

Chance chanceOf(const Value& kind, const Value& cid, const Value& quality) {
  Chance chance{.cid = cid, .leavesAt = availableUntil(cid)};
  if (kind["mustGet"].hasElement(cid.text()))
    chance.isCertain = true;
  else if (kind["probUpQuality"].hasElement(quality.text()))
    chance.hasBoostedQuality = true;
  else
    chance.isBoosted = kind["probUpCard"].hasElement(cid.text());
  return chance;
}

std::vector<Chance> chancesInTables(const Value& kind) {
  std::vector<Chance> all;
  for (const auto& [cid, row] : tables()["Card"].entries()) {
    const bool canBeDrawn = row["valid"].num() == 1 && row["packageWeight"].num() > 0;
    if (canBeDrawn && kind["cardRand"].has(row["quality"].text()))
      all.push_back(chanceOf(kind, cid, row["quality"]));
  }
  return all;
}

std::vector<Chance> sorted(std::vector<Chance> all) {
  std::ranges::stable_sort(all, std::greater(), [](const Chance& each) {
    return std::tuple(!each.leavesAt.isAbsent(), each.isCertain, each.hasBoostedQuality, each.isBoosted,
                      CardModel::fromCatalogue(each.cid).getCardQuality());
  });
  return all;
}

struct ChanceCell : View {
  Ui<VmButton> btnClick{this, "btnClick"};
  Ui<PlayersCardItem> card{btnClick, "card"};
  Ui<Node> mustGet{this, "mustGet"}, probUp{this, "probUp"},
      highestReborn{this, "highestReborn"};  // shown if the player needs no more copies of the card
  Ui<store::TimeBadge> discontinued{this, "discontinued", "gacha_limit"};

  void initView(const Chance& chance) {
    card->initView(CardModel::fromCatalogue(chance.cid));
    mustGet->show(chance.isCertain);
    probUp->show(chance.hasBoostedQuality || chance.isBoosted);
    highestReborn->show(PlayerCardsMapModel().hasCopiesForAllAscensions(chance.cid));
    discontinued->initView(chance.leavesAt);
    btnClick->onClick([cid = chance.cid] { go(CardDetail, Value::list({cid}), 0); });
  }
};

struct OddsView : DialogView {
  Ui<ListView<ChanceCell, Chance>> chances{
      this, "scrollView", ListLayout{.view = {900, 500}, .cell = {160, 240}, .space = {15, 15}}};
  Ui<BackButton> closeBtn{this, "close"};
  Ui<VmButton> helpButton{this, "helpButton"};
};

struct OddsCtrl : CtrlOf<OddsView> {
  std::vector<Chance> chances;

  Task<> requestData() override {
    const CardDrawKind kind{Odds.read(args)};
    if (kind.usesFriendPoints()) {
      chances = chancesInTables(kind.row());
      co_return;
    }
    // The server sends only the ids, so these cards have no marks.
    const Reply detail = co_await gachaDetail(kind.tag);
    chances.clear();
    for (const Value& cid : detail.val.items()) chances.push_back({.cid = cid});
  }

  void init() override {
    view->helpButton->onClick([] { showAlertPop("instruction", "gacha_rule"); });
  }
  void refresh() override { view->chances->refresh(sorted(chances), savedState); }
  Value stateToSave() override { return view->chances->getScrollNormalizedPos(); }
};
SCREEN(Odds, OddsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/GachaDetail.prefab");

LABELS({"GachaDetail", "possible players"});

ICON_LABELS({"mustGet", "(guaranteed)"}, {"probUp", "(increased chance)"},
            {"highestReborn", "(yours is fully reborn)"});

}  // namespace
}  // namespace club::draw
