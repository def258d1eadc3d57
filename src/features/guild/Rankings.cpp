// Rankings of guilds, by recent activity and by their best war
#include "core/Lang.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"

namespace club::guild {
namespace {

constexpr const char *activityTab = "liveness", *warsTab = "power";
constexpr double raisedPanelY = 360, panelMoveTime = 0.5;

constexpr Scene<void(Value ownRecord)> Boards{"ui/controllers/guild/GuildRankingCtrl"};

Task<> openRankings() {
  const Reply reply = co_await getRankPos();
  if (reply.success) go(Boards, reply.val);
}
ROUTE(GuildRankings, openRankings);

// ---- Rows ----

struct RankedGuild {
  Guild guild;
  Value rank;
  bool isOwn;
};

struct RankedRow : View {
  Ui<Image> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  Ui<RankMark> place{this, "place"};
  Ui<VmButton> btnDetail{this, "btnDetail"};

  void initView(const RankedGuild& ranked) {
    const std::string guildName = sanitizedUserText(ranked.guild.name().text());
    logo->sprite = ranked.guild.logo();
    name->set(ranked.isOwn ? "<color=#FAEB46FF>" + guildName + "</color>" : guildName);
    place->initView(ranked.rank);
    btnDetail->onClick([gid = ranked.guild.id()] { go(ShowGuild, gid); });
  }
};

struct ActivityRow : RankedRow {
  Ui<Text> contribute{this, "contribute"};

  void initView(const RankedGuild& ranked) {
    RankedRow::initView(ranked);
    contribute->set(ranked.guild.activity().num());
  }
};

struct PowerRow : RankedRow {
  Ui<Text> level{this, "levelTxt"}, rank{this, "rankTxt"}, wins{this, "winTimeTxt"},
      captured{this, "captureTimeTxt"}, seized{this, "resizeTimeTxt"};

  void initView(const RankedGuild& ranked) {
    RankedRow::initView(ranked);
    const Value best = ranked.guild.bestWar();
    level->set(best["level"]);
    rank->set(best["rank"]);
    wins->set(best["sucCnt"]);
    captured->set(best["capCnt"]);
    seized->set(best["seiCnt"]);
  }
};

// ---- The screen ----

constexpr ListLayout rows{.view = {900, 400}, .cell = {900, 80}};

struct OwnRank : View {
  Ui<Text> name{this, "name"}, rank{this, "rank"}, result{this, "result"};
};

struct RankingView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup", ButtonGroup::Names{activityTab, warsTab}};
  Ui<Text> title{this, "title"};
  Ui<Node> panel{this, "panel"};
  Ui<VmButton> btnArrow{panel, "btnArrow"};
  Ui<Node> centre{this, "centerArea"};
  Ui<Image> logo{centre, "logo"};
  Ui<OwnRank> ownActivity{centre, "ownActivity"}, ownPower{centre, "ownPower"};
  Ui<ListView<ActivityRow, RankedGuild>> activity{panel, "activity", rows};
  Ui<ListView<PowerRow, RankedGuild>> wars{panel, "wars", rows};

  void showOwnGuild(const Guild& guild);
  void showOwnWars(const Guild& guild);
  Task<> movePanel();

 private:
  bool isPanelUp_ = false;
};

void RankingView::showOwnGuild(const Guild& guild) {
  logo->sprite = guild.logo();
  ownActivity->name->setUserText(guild.name());
  ownPower->name->setUserText(guild.name());
  ownActivity->rank->set(guild.record["rank"]);
  ownActivity->result->set(guild.activity());
}

void RankingView::showOwnWars(const Guild& guild) {
  const Value rank = guild.record["rank"], best = guild.bestWar();
  ownPower->rank->set(rank == -1 ? "<size=45>" + trans("train_rankOut") + "</size>"
                                 : "<size=80>" + rank.text() + "</size>");
  ownPower->result->set(best.size() > 0 ? trans("guild_power_top", best["sucCnt"], best["capCnt"],
                                                best["seiCnt"], best["level"], best["rank"])
                                        : trans("guild_power_no_join"));
}

Task<> RankingView::movePanel() {
  const bool isRaised = !isPanelUp_;
  isPanelUp_ = isRaised;
  btnArrow->scale.y = isRaised ? -1 : 1;
  if (!isRaised) centre->show();
  const bool hasArrived = co_await tween(*panel, panelMoveTime, Ease::InOutQuad)
                              .to(panel->position.y, isRaised ? raisedPanelY : 0);
  if (hasArrived && isPanelUp_) centre->hide();
}

struct RankingCtrl : CtrlOf<RankingView> {
  void init() override {
    for (const char* tab : {activityTab, warsTab}) view->menu->bindMenuItem(tab, [this, tab] { show(tab); });
    view->btnArrow->onClick([this] { view->run(view->movePanel()); });
  }
  void refresh() override {
    view->showOwnGuild({Boards.read(args)});
    show(activityTab);
  }
  void onEnterScene() override {
    whileShown.run(loadActivity());
    whileShown.run(loadWars());
  }

  void show(const std::string& tab) {
    const bool isWarsTab = tab == warsTab;
    view->menu->selectMenuItem(tab);
    view->title->set(trans(isWarsTab ? "guild_power" : "guild_rank"));
    view->activity->show(!isWarsTab);
    view->ownActivity->show(!isWarsTab);
    view->wars->show(isWarsTab);
    view->ownPower->show(isWarsTab);
  }

  Task<> loadActivity() {
    const Reply top = co_await getGuildTop();
    if (!top.success) co_return;
    std::vector<RankedGuild> all;
    for (const Value& guild : top.val.items())
      all.push_back({{guild}, guild["rank"], guild["rank"] == Boards.read(args)["rank"]});
    view->activity->refresh(std::move(all));
  }

  Task<> loadWars() {
    const Reply wars = co_await getGuildPowerTop();
    if (!wars.success) co_return;
    std::vector<RankedGuild> all;
    for (const Value& guild : wars.val["top"].items()) {
      const size_t rank = all.size() + 1;
      all.push_back({{guild}, rank, wars.val["self"]["rank"] == rank});
    }
    view->wars->refresh(std::move(all));
    view->showOwnWars({wars.val["self"]});
  }
};
SCREEN(Boards, RankingCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildRanking.prefab");

LABELS({"GuildRankingCtrl", "association rankings"}, {"liveness", "activity"}, {"GuildRanking/power", "wars"},
       {"GuildRanking/title", hiddenLabel}, {"GuildRanking/wars", "best wars"}, {"levelTxt", "war level"},
       {"rankTxt", "rank in war"}, {"centerArea", "your association"},
       {"ownActivity/result", "3-day contribution"}, {"winTimeTxt", "battles won"},
       {"captureTimeTxt", "posts captured"}, {"resizeTimeTxt", "attacks won"},
       {"GuildRanking/btnArrow", hiddenLabel});

}  // namespace
}  // namespace club::guild
