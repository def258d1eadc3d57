// Rankings of clubs, guilds, footballers by position, and card collections
#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/Squad.h"
#include "game/club/CrestView.h"
#include "game/items/ItemBox.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"

namespace club::rank {
namespace {

constexpr Endpoint multiRankInfo{"rank/multiRanksInfo"};
constexpr Endpoint friendsCardDetail{"friends/cardDetail", "pid", "sid", "pcid"};

// ---- The target of a row ----

void showManager(const Value& row) { go(ShowManager, row["pid"], row["sid"]); }
void showGuild(const Value& row) { go(ShowGuild, row["gid"]); }

Task<> askForCard(Value row) {
  const Value pcid = row["pcid"];
  const Reply reply = co_await friendsCardDetail(row["pid"], row["sid"], pcid);
  if (!reply.success) co_return;
  const Value card = reply.val["cardInfo"];
  if (!card.isRecord()) {
    showAlertPop("tips", "menu_peak_rank_card_hide");
    co_return;
  }
  const Squad squad{
      .cards = Value::record({{pcid.text(), card}}), .team = {}, .partners = reply.val["cidChemical"]};
  go(CardDetail, Value::list({pcid}), 0, Value(squad));
}
void showCard(const Value& row) { launch(askForCard(row)); }

// ---- The lists ----

enum class Kind { Club, Guild, Card };

struct Ranking {
  const char *key, *caption;
  Kind kind = Kind::Club;
  const char *figure = "power", *figureLabel = "fightPower";
  void (*openDetails)(const Value& row) = showManager;
};
constexpr Ranking rankings[] = {
    {"teamPower", "rank_clubs"},
    {.key = "guildPower", .caption = "rank_guilds", .kind = Kind::Guild, .openDetails = showGuild},
    {.key = "playerF", .caption = "rank_forwards", .kind = Kind::Card, .openDetails = showCard},
    {.key = "playerM", .caption = "rank_midfielders", .kind = Kind::Card, .openDetails = showCard},
    {.key = "playerD", .caption = "rank_defenders", .kind = Kind::Card, .openDetails = showCard},
    {.key = "playerG", .caption = "rank_goalkeepers", .kind = Kind::Card, .openDetails = showCard},
    {.key = "pokedex", .caption = "rank_collectors", .figure = "album", .figureLabel = "pokedex_num"}};

constexpr const char *ownServer = "selfServer", *allServers = "allServer";

bool isOwn(const Value& row, const Ranking& ranking) {
  const PlayerInfoModel me;
  if (ranking.kind != Kind::Guild) return row["pid"] == me.getID();
  return row.has("gid") && row["gid"].text() == me.getGuild()["gid"].text();
}

// ---- The screen ----

struct RankRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Image> guildLogo{this, "guildLogo"};
  Ui<ItemBox> player{this, "player"};
  Ui<Text> name{this, "name"}, serverName{this, "serverName"};
  Ui<Text> guildLabel{this, "guildLabel"}, guild{this, "guild"};
  Ui<Text> figureLabel{this, "figureLabel"}, figure{this, "figure"};
  Ui<VmButton> btnView{this, "btnView"};

  void initView(const Value& row, const Ranking& ranking) {
    const bool isGuild = ranking.kind == Kind::Guild;
    place->initView(row["rank"]);
    teamLogo->show(ranking.kind == Kind::Club);
    guildLogo->show(isGuild);
    player->show(ranking.kind == Kind::Card);
    if (ranking.kind == Kind::Club) teamLogo->initView(row["logo"]);
    if (isGuild) guildLogo->sprite = getGuildLogo(row["eid"]);
    if (ranking.kind == Kind::Card)
      player->initView(GameItem::offered("card", {{"id", row["cid"]}}),
                       {.showsCount = false, .opensDetails = false, .showsLevel = false});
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
    figureLabel->set(trans(ranking.figureLabel));
    figure->set(row[ranking.figure]);
  }
};

struct RankTab : VmButton {
  Ui<Text> label{this, "label"};
};

struct RankingsView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<ButtonGroup> tabs{this, "tabs"}, servers{this, "servers", ButtonGroup::Names{ownServer, allServers}};
  Ui<ListView<RankRow>> rows{this, "rows", ListLayout{.view = {1000, 480}, .cell = {1000, 96}}};
  Ui<Text> ownCaption{this, "ownCaption"};
  Ui<RankRow> ownRow{this, "ownRow"};
};

struct RankingsCtrl : CtrlOf<RankingsView> {
  Value rowsByServer;  // {server: {ranking: rows}}
  size_t tab = 0;
  std::string server = ownServer;

  Task<> requestData() override {
    if (savedState["all"].isRecord()) {
      rowsByServer = savedState["all"];
      tab = static_cast<size_t>(savedState["tab"].toint());
      server = savedState["server"].text();
      co_return;
    }
    co_await load();
  }
  void onNewDay() override {
    whileShown.run([this]() -> Task<> {
      co_await load();
      show(view->rows->getScrollNormalizedPos());
    });
  }
  Value stateToSave() override {
    return {{"all", rowsByServer},
            {"tab", tab},
            {"server", server},
            {"place", view->rows->getScrollNormalizedPos()}};
  }

  void init() override {
    view->rows->fill = [this](RankRow& row, const Value& entry) {
      const Ranking& ranking = rankings[tab];
      row.initView(entry, ranking);
      row.btnView->onClick([entry, openDetails = ranking.openDetails] { openDetails(entry); });
    };
    view->ownRow->btnView->hide();
    view->tabs->createMenuItems<RankTab>(
        std::vector<Ranking>(std::begin(rankings), std::end(rankings)),
        [](RankTab& button, const Ranking& ranking) { button.label->set(trans(ranking.caption)); },
        [this](const Ranking&, size_t index) {
          tab = index;
          show();
        });
    view->servers->bindMenuItems([this](const Value& chosenServer) {
      server = chosenServer.text();
      show();
    });
  }
  void refresh() override {
    view->tabs->selectMenuItem(tab);
    view->servers->selectMenuItem(server);
    show(savedState["place"]);
  }

  Task<> load() {
    // A guild may have accepted the player since the last request
    co_await req::guildIndex().asQuery().onFailed(silently);
    const Reply reply = co_await multiRankInfo();
    if (reply.success) rowsByServer = reply.val;
  }

  void show(const Value& position = {}) {
    const Ranking& ranking = rankings[tab];
    const Value rows = rowsByServer[server][ranking.key];
    view->rows->refresh(rows, position);
    Value ownRow;
    for (const Value& row : rows.items())
      if (ownRow.isAbsent() && isOwn(row, ranking)) ownRow = row;
    view->ownRow->show(!ownRow.isAbsent());
    if (!ownRow.isAbsent()) view->ownRow->initView(ownRow, ranking);
    const bool isGuild = ranking.kind == Kind::Guild;
    view->ownCaption->set(ownRow.isAbsent() ? trans(isGuild ? "mine_not_rank_desc" : "rank_notListed")
                                            : trans(isGuild ? "mine_desc" : "rank_own"));
  }
};
SCREEN(Rankings, RankingsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Rank/Prefab/RankBoard.prefab");

ROLES({"ownRow", rowRole});

LABELS({"figure", ""}, {"ownRow", ""}, {"RankMainCtrl", "rankings"}, {"servers/allServer", "all servers"},
       {"servers/selfServer", "this server"}, {"rows", "ranking"});

}  // namespace
}  // namespace club::rank
