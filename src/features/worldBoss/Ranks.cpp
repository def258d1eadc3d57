// Rankings of managers and servers in the world-boss event
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/worldBoss/WorldBoss.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "rules/WorldBoss.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::worldBoss {
namespace {

struct Ranking {
  const char *title, *heading, *rules;  // text keys
  const char *rankField, *listField, *nameField;
  const char* multiplierTable;
};
constexpr Ranking managerRanking{"worldBossActivity_single_rank_title",
                                 "worldBossActivity_single_rank",
                                 "worldBossActivity_rank_single_rule",
                                 "playerRank",
                                 "playerSort",
                                 "name",
                                 managerMultiplierTable},
    serverRanking{"worldBossActivity_world_rank_title",
                  "worldBossActivity_world_rank",
                  "worldBossActivity_rank_server_rule",
                  "serverRank",
                  "serverSort",
                  "serverName",
                  serverMultiplierTable};

struct RankRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<Text> name{this, "name"}, score{this, "score"};
  Ui<VmButton> btnViewDetail{this, "btnViewDetail"};
};

struct RanksView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, heading{this, "heading"}, own{this, "own"};
  Ui<VmButton> btnHelp{this, "btnHelp"};
  Ui<ListView<RankRow>> ranks{this, "ranks", ListLayout{.view = {700, 420}, .cell = {700, 70}}};
};

struct RanksCtrl : CtrlOf<RanksView> {
  Value reply;

  RanksCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  bool isManagerRanking() const { return Ranks.read(args); }
  const Ranking& ranking() const { return isManagerRanking() ? managerRanking : serverRanking; }

  Task<> requestData() override {
    const auto& request = isManagerRanking() ? activityWorldBossPlayerSort : activityWorldBossServerSort;
    reply = (co_await request()).val;
  }
  void init() override {
    view->btnHelp->onClick([this] { go(RankRules, isManagerRanking()); });
    view->ranks->fill = [this](RankRow& row, const Value& entry, size_t index) {
      row.place->initView(static_cast<int>(index + 1), "guildwar_rank");
      row.name->setUserText(entry[ranking().nameField]);
      row.score->set(entry["score"].num());
      row.btnViewDetail->show(isManagerRanking());
      row.btnViewDetail->onClick([entry] { go(ShowManager, entry["pid"], entry["sid"]); });
    };
  }
  void refresh() override {
    view->title->set(trans(ranking().title));
    view->heading->set(trans(ranking().heading) + "：");
    view->own->set(rankText(reply[ranking().rankField]));
    view->ranks->refresh(reply[ranking().listField]);
  }
};
SCREEN(Ranks, RanksCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossRankBroad.prefab");

// ---- The rules ----

struct BandRow : View {
  Ui<Text> places{this, "places"}, reward{this, "reward"};
  void initView(const Value& band) {
    const std::string first = band["rankTop"].text(), last = band["rankDown"].text();
    places->set(first == last ? first : first + " - " + (last == "0" ? "..." : last));
    reward->set(band["desc"]);
  }
};

struct RankRulesView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> rules{this, "rules"};
  Ui<Node> bands{this, "bands"};
};

struct RankRulesCtrl : CtrlOf<RankRulesView> {
  RankRulesCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  void refresh() override {
    const Ranking& ranking = RankRules.read(args) ? managerRanking : serverRanking;
    view->rules->set(trans(ranking.rules));
    refill<BandRow>(*view->bands, valuesInKeyOrder(tables()[ranking.multiplierTable]));
  }
};
SCREEN(RankRules, RankRulesCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossRankRule.prefab");

LABELS({"WorldBossRankBroad/own", ""}, {"bands", "shares"});

}  // namespace
}  // namespace club::worldBoss
