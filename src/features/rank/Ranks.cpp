// Rankings of clubs, guilds, footballers by position, and card collections
#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/Squad.h"
#include "game/club/CrestView.h"
#include "game/items/ItemBox.h"
#include "game/requests/Friends.h"
#include "game/requests/Guild.h"
#include "game/requests/Ladder.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/PlaceMark.h"

namespace club::rank {
namespace {

// ---- The target of a row ----

void showManager(const Value& row) { go(ShowManager, row["pid"], row["sid"]); }
void showGuild(const Value& row) { go(ShowGuild, row["gid"]); }

Task<> askForCard(Value row) {
  const Value pcid = row["pcid"];
  const Reply told = co_await req::friendsCardDetail(row["pid"], row["sid"], pcid);
  if (!told.success) co_return;
  const Value card = told.val["cardInfo"];
  if (!card.isRecord()) co_return void(showAlertPop("tips", "menu_peak_rank_card_hide"));
  const Squad alone{
      .cards = Value::record({{pcid.text(), card}}), .team = {}, .partners = told.val["cidChemical"]};
  go(CardDetail, Value::list({pcid}), 0, Value(alone));
}
void showCard(const Value& row) { launch(askForCard(row)); }

// ---- The lists ----

enum class Of { Club, Guild, Player };

struct List {
  const char *key, *caption;
  Of of = Of::Club;
  const char *figure = "power", *figureLabel = "fightPower";
  void (*lead)(const Value& row) = showManager;
};
constexpr List lists[] = {
    {"teamPower", "rank_clubs"},
    {.key = "guildPower", .caption = "rank_guilds", .of = Of::Guild, .lead = showGuild},
    {.key = "playerF", .caption = "rank_forwards", .of = Of::Player, .lead = showCard},
    {.key = "playerM", .caption = "rank_midfielders", .of = Of::Player, .lead = showCard},
    {.key = "playerD", .caption = "rank_defenders", .of = Of::Player, .lead = showCard},
    {.key = "playerG", .caption = "rank_goalkeepers", .of = Of::Player, .lead = showCard},
    {.key = "pokedex", .caption = "rank_collectors", .figure = "album", .figureLabel = "pokedex_num"}};

constexpr const char *ownServer = "selfServer", *allServers = "allServer";

bool isOwn(const Value& row, const List& list) {
  const PlayerInfoModel me;
  if (list.of != Of::Guild) return row["pid"] == me.getID();
  return row.has("gid") && row["gid"].text() == me.getGuild()["gid"].text();
}

// ---- The screen ----

struct RankRow : View {
  Ui<PlaceMark> place{this, "place"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Image> guildLogo{this, "guildLogo"};
  Ui<ItemBox> player{this, "player"};
  Ui<Text> name{this, "name"}, serverName{this, "serverName"};
  Ui<Text> guildLabel{this, "guildLabel"}, guild{this, "guild"};
  Ui<Text> figureLabel{this, "figureLabel"}, figure{this, "figure"};
  Ui<VmButton> btnView{this, "btnView"};

  void initView(const Value& row, const List& list) {
    const bool isGuild = list.of == Of::Guild;
    place->initView(row["rank"]);
    teamLogo->show(list.of == Of::Club);
    guildLogo->show(isGuild);
    player->show(list.of == Of::Player);
    if (list.of == Of::Club) teamLogo->initView(row["logo"]);
    if (isGuild) guildLogo->sprite = getGuildLogo(row["eid"]);
    if (list.of == Of::Player)
      player->initView(GameItem::offered("card", {{"id", row["cid"]}}),
                       {.count = false, .detail = false, .level = false});
    name->setUserText(row["name"]);
    serverName->set(row["serverName"]);
    serverName->show(!isGuild);
    guildLabel->set(trans(isGuild ? "guild_serverName" : "guild"));
    if (isGuild)
      guild->set(row["serverName"]);
    else if (row["guild"].has("name"))
      guild->setUserText(row["guild"]["name"]);
    else
      guild->set(trans("no_guild"));
    figureLabel->set(trans(list.figureLabel));
    figure->set(row[list.figure]);
  }
};

struct RankTab : VmButton {
  Ui<Text> label{this, "label"};
};

struct RankingsView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<ButtonGroup> tabs{this, "tabs"}, servers{this, "servers", ButtonGroup::Names{ownServer, allServers}};
  Ui<ListView<RankRow>> rows{this, "rows", Cells{.view = {1000, 480}, .cell = {1000, 96}}};
  Ui<Text> ownCaption{this, "ownCaption"};
  Ui<RankRow> ownRow{this, "ownRow"};
};

struct RankingsCtrl : CtrlOf<RankingsView> {
  Value all;  // {server: {ranking: rows}}
  size_t tab = 0;
  std::string server = ownServer;

  Task<> aheadRequest() override {
    if (savedState["all"].isRecord()) {
      all = savedState["all"];
      tab = static_cast<size_t>(savedState["tab"].toint());
      server = savedState["server"].text();
      co_return;
    }
    // Updates the player's guild, because an application may have been accepted in the meantime
    co_await req::guildIndex().asQuestion().onFailed(silently);
    all = (co_await req::multiRankInfo()).val;
  }
  Value saveState() override {
    return {{"all", all}, {"tab", tab}, {"server", server}, {"place", view->rows->getScrollNormalizedPos()}};
  }

  void init() override {
    view->rows->fill = [this](RankRow& row, const Value& entry) {
      const List& list = lists[tab];
      row.initView(entry, list);
      row.btnView->onClick([entry, lead = list.lead] { lead(entry); });
    };
    view->ownRow->btnView->hide();
    view->tabs->createMenuItems<RankTab>(
        std::vector<List>(std::begin(lists), std::end(lists)),
        [](RankTab& button, const List& list) { button.label->set(trans(list.caption)); },
        [this](const List&, size_t chosen) {
          tab = chosen;
          show();
        });
    for (const char* each : {ownServer, allServers})
      view->servers->bindMenuItem(each, [this, each] {
        server = each;
        show();
      });
  }
  void refresh() override {
    view->tabs->selectMenuItem(tab);
    view->servers->selectMenuItem(server);
    show(savedState["place"]);
  }

  void show(const Value& position = {}) {
    const List& list = lists[tab];
    const Value rows = all[server][list.key];
    view->rows->refresh(rows, position);
    Value own;
    for (const Value& row : rows.items())
      if (own.isAbsent() && isOwn(row, list)) own = row;
    view->ownRow->show(!own.isAbsent());
    if (!own.isAbsent()) view->ownRow->initView(own, list);
    const bool isGuild = list.of == Of::Guild;
    view->ownCaption->set(own.isAbsent() ? trans(isGuild ? "mine_not_rank_desc" : "rank_notListed")
                                         : trans(isGuild ? "mine_desc" : "rank_own"));
  }
};
SCREEN(Rankings, RankingsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Rank/Prefab/RankBoard.prefab");

LABELS({"figure", ""}, {"ownRow", ""}, {"RankMainCtrl", "rankings"}, {"servers/allServer", "all servers"},
       {"servers/selfServer", "this server"}, {"rows", "ranking"});

}  // namespace
}  // namespace club::rank
