#include "features/explore/Explore.h"

#include <algorithm>

#include "core/Format.h"
#include "features/activities/Chests.h"
#include "features/activities/Page.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardFace.h"
#include "game/items/RewardStrip.h"
#include "game/items/ShowReward.h"
#include "game/pay/Price.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/RankMark.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::explore {

double ExplorationActivity::freeExplorationsLeft() const {
  return std::max(0.0, record["freeTime"].num() - record["oneGachaCount"].num());
}

std::vector<Value> ExplorationActivity::bands() const {
  std::vector<Value> all = valuesInKeyOrder(record["rankReward"]);
  std::ranges::stable_sort(all, {}, numericField("topLimit"));
  return all;
}

Value ExplorationActivity::pointsNeededFor(int rank) const {
  for (const Value& band : bands())
    if (band["topLimit"].num() <= rank && rank <= band["downLimit"].num()) return band["visitThreshold"];
  return {};
}

std::vector<Value> ExplorationActivity::board(const Value& ranking) const {
  const std::vector<Value> rows = valuesInKeyOrder(ranking["rankInfo"]);
  std::vector<Value> board;
  for (int rank = 1; rank <= lastListedRank; ++rank) {
    const Value needed = pointsNeededFor(rank);
    const auto index = static_cast<size_t>(rank - 1);
    const bool isHeld = index < rows.size() && rows[index].has("visitPoint") &&
                        rows[index]["visitPoint"].num() >= needed.num();
    const Value row = isHeld ? rows[index].clone() : Value({{"visitPoint", needed}});
    row.set("rank", rank);
    board.push_back(row);
  }
  return board;
}

std::string rankRange(const Value& band) {
  const std::string first = band["topLimit"].text(), last = band["downLimit"].text();
  return first == last ? first : first + "—" + last;
}

namespace {

struct Trip {
  const char *kind, *priceField;
  int count;
};
constexpr Trip singleTrip{"oneGacha", "oneGachaPrice", 1}, tenTrips{"tenGacha", "tenGachaPrice", 10};

REPORTS({visitGacha.path, [](const Reply& found) {
           reportDiamondCost(found.val["cost"], "6", {.phylum = "activity", .classfield = "timeLimit"});
         }});

// ---- Rows ----

struct RankRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<Text> name{this, "name"}, serverName{this, "serverName"}, points{this, "points"};
  Ui<Node> stripe{this, "stripe"};

  void initView(const Value& row) {
    const bool isHeld = row.has("name");
    place->initView(row["rank"]);
    stripe->show(row["rank"].toint() % 2 == 0);
    serverName->set(row["serverName"]);
    points->show(isHeld);
    points->set(row["visitPoint"]);
    if (isHeld)
      name->setUserText(row["name"]);
    else
      name->set(trans("visit_pointNeed", row["visitPoint"]));
  }
};

struct BandRow : View {
  Ui<Text> title{this, "title"};
  Ui<RewardStrip> rewards{this, "rewards"};
  void initView(const Value& band) {
    title->set(trans("guildwar_rank", rankRange(band)));
    rewards->initView(band["contents"]);
  }
};

// ---- The rules ----

constexpr const char* ruleBoard = "Assets/MorvaneRes/Game/UI/Scene/Activties/Explore/ExploreRuleBoard.prefab";
REGISTER_VIEW(RulesDialog, "", ruleBoard);

std::string rulesOf(const ExplorationActivity& exploration) {
  std::string rules = trans("visit_rule_text1");
  for (const Value& band : exploration.bands())
    rules += trans("visit_rule_rankRule", rankRange(band), band["visitThreshold"]);
  return rules + trans("visit_rule_text2");
}

// ---- The page ----

struct ExploreView : activities::PageView {
  Ui<Node> ended{this, "ended"};
  Ui<VmButton> showBox{this, "showBox"};
  Ui<PlayersCardItem> showCard{showBox, "card"};
  Ui<VmButton> btnOne{this, "btnOne"}, btnTen{this, "btnTen"}, btnRule{this, "btnRule"};
  Ui<Price> onePrice{btnOne, "onePrice"}, tenPrice{btnTen, "tenPrice"};
  Ui<Node> freeMark{btnOne, "freeMark"}, pool{this, "pool"};
  Ui<activities::ChestStrip> chests{this, "pointScroll"};
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"rank", "reward"}};
  Ui<Node> rankPage{this, "rankPage"};
  Ui<Text> ownRank{rankPage, "ownRank"}, ownPoints{rankPage, "ownPoints"};
  Ui<VmButton> btnRefresh{rankPage, "btnRefresh"};
  Ui<ListView<RankRow>> ranks{rankPage, "ranks", ListLayout{.view = {520, 360}, .cell = {520, 50}}};
  Ui<ListView<BandRow>> bands{this, "rewardPage", ListLayout{.view = {520, 420}, .cell = {520, 110}}};

  ExploreView() { showCard->showName(false); }

  void showPool(const Value& prizes) {
    pool->clearChildren();
    for (const Value& prize : valuesInKeyOrder(prizes)) appendRewards(*pool, prize["contents"]);
  }
  void showShowcase(const Value& record) {
    const bool isCard = record["pictureType"] == 1;
    showBox->show(isCard);
    if (!isCard) return;
    showCard->initView(CardModel::fromCatalogue(record["pictureID"]));
    showBox->onClick([cid = record["pictureID"]] { go(CardDetail, Value::list({cid}), 0); });
  }
  void showPrices(const ExplorationActivity& exploration) {
    freeMark->show(exploration.freeExplorationsLeft() > 0);
    onePrice->show(exploration.freeExplorationsLeft() <= 0);
    onePrice->setCount(exploration.record[singleTrip.priceField]);
    tenPrice->setCount(exploration.record[tenTrips.priceField]);
  }
  void showTimeLeft(double secondsLeft) {
    time->show(secondsLeft > 0);
    time->set(formatTimeWithDays(secondsLeft));
    ended->show(secondsLeft <= 0);
    for (VmButton* button : {&*btnOne, &*btnTen}) button->show(secondsLeft > 0);
  }
};

class ExploreCtrl : public activities::PageOf<ExploreView> {
  Value ranking_;
  TaskHandle countdown_;

  ExplorationActivity exploration() const { return {activity().record}; }

  void init() override {
    view->tabs->bindLoadTask("rank", [this] { return loadRanks(); });
    view->tabs->bindMenuItem("reward", [this] { showPage(false); });
    view->btnRefresh->onClick([this] { run(refreshRanks()); });
    view->btnOne->onClick([this] { run(explore(singleTrip)); });
    view->btnTen->onClick([this] { run(explore(tenTrips)); });
    view->btnRule->onClick([this] { showRules(ruleBoard, rulesOf(exploration())); });
    view->tabs->selectMenuItem("rank");
    showPage(true);
    run(refreshRanks());
  }
  void refresh() override {
    const Value record = activity().record;
    view->desc->set(record["desc"]);
    view->showShowcase(record);
    view->showPool(record["gacha"]);
    view->showPrices(exploration());
    view->chests->initView(activity());
    view->bands->replace(exploration().bands());
    showOwnRank();
    const Value endsAt =
        activity().momentAfterReply(record["activityEndTime"].num() - record["serverTime"].num());
    countdown_ =
        whileShown.run(countDown(endsAt, [this](double secondsLeft) { view->showTimeLeft(secondsLeft); }));
  }

  void showPage(bool isRankPage) {
    view->rankPage->show(isRankPage);
    view->bands->show(!isRankPage);
  }
  void showOwnRank() {
    const Value player = ranking_.isRecord() ? ranking_ : activity().record["player"];
    const int rank = player["rank"].toint();
    const bool isRanked = rank > 0 && rank <= lastListedRank &&
                          player["visitPoint"].num() >= exploration().pointsNeededFor(rank).num();
    view->ownRank->set(isRanked ? Value(rank) : Value(trans("train_rankOut")));
    view->ownPoints->set(trans("visit_point", player["visitPoint"].num()));
  }
  Task<> refreshRanks() { co_await loadRanks(); }
  // The reply also contains the player's points, which unlock chests.
  Task<bool> loadRanks() {
    const Reply reply = co_await visitRank();
    if (!reply.success) co_return false;
    ranking_ = reply.val;
    showPage(true);
    view->ranks->refresh(exploration().board(ranking_));
    showOwnRank();
    activities::unlockChests(activity(), ranking_["visitPoint"].num());
    co_return true;
  }

  Task<> explore(Trip trip) {
    // Editions that confirm each payment also ask before a free exploration.
    if (!co_await confirmExpenseAgainIfRequired("time_limit_visit", "comfirm_explore")) co_return;
    const activities::Activity event = activity();
    const Reply reply = co_await visitGacha(event.record["ID"].text(), trip.kind);
    if (!reply.success) co_return;
    if (trip.count == 1 && exploration().freeExplorationsLeft() > 0) event.record.add("oneGachaCount", 1);
    view->showPrices(exploration());
    showReward(reply.val["gift"], {.title = trans("visit_gachaSucceed", trip.count)});
    if (view->rankPage->isShown()) co_await loadRanks();
  }
};
SCREEN(activities::pages::Explore, ExploreCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Explore/ExploreBoard.prefab");

LABELS({"ExploreBoard/tabs", ""}, {"btnOne", "explore once"}, {"btnTen", "explore ten times"},
       {"ExploreBoard", ""}, {"ExploreBoard/pool", "possible prizes"}, {"ExploreBoard/time", "time left"},
       {"showBox", "details"}, {"ExploreBoard/ownRank", "your rank"});

ROLES({"ExploreBoard/btnOne", mainActionRole});

ICON_LABELS({"freeMark", "for free"}, {"ExploreBoard/ended", "(over)"});

}  // namespace
}  // namespace club::explore
