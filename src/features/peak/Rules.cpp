// The rules of the final duel, and tables of its points and rewards
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/peak/Peak.h"
#include "features/peak/PeakBar.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"

namespace club::peak {
namespace {

constexpr ListLayout rows{.view = {860, 440}, .cell = {860, 60}};

bool isOpenEnded(const Value& range) { return range["high"].num() < range["low"].num(); }
bool isSingleRank(const Value& range) { return range["low"] == range["high"]; }

std::string rangeOf(const Value& range) {
  const std::string low = range["low"].text();
  return isSingleRank(range) ? low : low + " - " + (isOpenEnded(range) ? "..." : range["high"].text());
}

struct ScoreRow : View {
  Ui<Text> first{this, "first"}, count{this, "count"}, peakPoint{this, "peakPoint"}, perHour{this, "perHour"};

  void initView(const Value& row) {
    const bool isDailyReward = row.has("peakCountReward");
    first->set(isDailyReward ? row["peakCountReward"].text() : rangeOf(row));
    count->set(row[isDailyReward ? "exchangeTimes" : "peakCount"]);
    peakPoint->show(isDailyReward);
    peakPoint->setCount(row["peakPoint"]);
    // Only rows with `peakNightCount` have an hourly score, which is in `peakDailyCount`.
    perHour->show(!isDailyReward && row.has("peakNightCount"));
    perHour->set(row["peakDailyCount"].text() + "/" + trans("hour"));
  }
};

struct SeasonRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<Text> pieces{this, "pieces"}, oneTicket{this, "oneTicket"}, tenTicket{this, "tenTicket"},
      points{this, "points"};

  void initView(const Value& row) {
    place->initView(isSingleRank(row) ? row["low"] : Value(), "league_rank");
    if (isOpenEnded(row))
      place->number->set(trans("peak_rank_range_1", row["low"]), trans("peak_rank_orLower", row["low"]));
    else if (!isSingleRank(row))
      place->number->set(trans("peak_rank_range", row["low"], row["high"]),
                         row["low"].text() + "-" + row["high"].text());
    const Value contents = row["contents"], item = contents["item"][0];
    showCount(*pieces, contents["cardPiece"][0]["num"]);
    showCount(*oneTicket, item["id"].num() == CommonConstants::OneTicket ? item["num"] : Value());
    showCount(*tenTicket, item["id"].num() == CommonConstants::TenTicket ? item["num"] : Value());
    showCount(*points, contents["pp"]);
  }

 private:
  static void showCount(Text& text, const Value& count) {
    text.show(!count.isAbsent());
    text.setCount(count);
  }
};

struct RulesView : View {
  Ui<PeakBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menuGroup{this, "menuGroup", ButtonGroup::Names{"desc", "daily", "season", "score"}};
  Ui<Text> desc{this, "desc"};
  Ui<ListView<ScoreRow>> daily{this, "dailyRewards", rows}, score{this, "scores", rows};
  Ui<ListView<SeasonRow>> season{this, "seasonRewards", rows};

  void showTab(const std::string& tab) {
    menuGroup->selectMenuItem(tab);
    desc->show(tab == "desc");
    daily->show(tab == "daily");
    season->show(tab == "season");
    score->show(tab == "score");
  }
};

struct RulesCtrl : CtrlOf<RulesView> {
  void init() override {
    view->menuGroup->bindMenuItems([this](const Value& tab) { view->showTab(tab.text()); });
    std::vector<Value> seasons = tables()["PeakRankReward"].elements();
    std::ranges::stable_sort(seasons, {}, numericField("low"));
    view->desc->set(trans("peak_rule_content"));
    view->daily->refresh(tables()["PeakRewardNum"]);
    view->season->refresh(seasons);
    view->score->refresh(tables()["PeakReward"]);
  }
  void refresh() override { view->showTab("desc"); }
};
SCREEN(Rules, RulesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakRule.prefab");

LABELS({"menuGroup/desc", "overview"}, {"PeakRuleCtrl", "rules"}, {"dailyRewards/first", "score"},
       {"dailyRewards/count", "exchanges"}, {"dailyRewards/peakPoint", "peak points"},
       {"scores", "score by rank (every hour, and for each series won)"}, {"scores/first", "rank"},
       {"scores/count", "score"}, {"seasonRewards/pieces", "universal fragments"},
       {"seasonRewards/oneTicket", "1X recruit tickets"}, {"seasonRewards/tenTicket", "10X recruit tickets"},
       {"seasonRewards/points", "peak points"});

}  // namespace
}  // namespace club::peak
