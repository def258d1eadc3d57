// Club rankings for each warzone of the Talmira League, on this server or all servers
#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Lang.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Fixture.h"
#include "features/arena/Grade.h"
#include "game/account/PlayerInfoModel.h"
#include "game/requests/Arena.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/PlaceMark.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::arena {
namespace {

constexpr const char *ofServer = "server", *ofWorld = "world";
constexpr Vec2 pyramid[] = {{-11.7, -191.3}, {6.1, -156.2}, {0, -89}, {2.4, -62.6}, {10, -5}, {15.5, 26.8}};
constexpr Vec2 underlineEnd{300, -60};

struct RankRow : View {
  Ui<Node> stripe{this, "bgColor"};
  Ui<PlaceMark> place{this, "rankGroup"};
  Ui<CrestView> logo{this, "teamLogo"};
  Ui<Text> name{this, "teamName"}, grade{this, "teamStage"};
  Ui<Image> gradeIcon{this, "teamStageLogo"};
  Ui<Node> you{this, "you"};
  Ui<VmButton> btnViewDetail{this, "btnViewDetail"};

  void initView(const Value& row) {
    const Grade reached = gradeForScore(row["score"].num());
    place->initView(row["rank"]);
    logo->initView(row["logo"]);
    name->setUserText(row["name"]);
    name->color = clubNameColor(row["pid"]);
    you->show(row["pid"] == PlayerInfoModel().getID());
    grade->set("—" + reached.name() + "—");
    gradeIcon->sprite = gradeStagePicture(reached.stage);
  }
};

struct ZoneTab : VmButton {
  Ui<Text> text{this, "text"};
};

struct GradeShown : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> name{this, "name"};
  void initView(const Grade& grade) {
    icon->sprite = gradeStagePicture(grade.stage);
    name->set(grade.stageName);
  }
};

struct ArenaRanksView : View {
  Ui<ScreenTransitions> clips{this, "animator", "ArenaRankBoardEntryAnimation",
                              "ArenaRankBoardLeaveAnimation"};
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "zoneGroup"};
  Ui<ButtonGroup> types{this, "types", ButtonGroup::Names{ofServer, ofWorld}};
  Ui<ListView<RankRow>> rows{this, "scrollView", Cells{.view = {760, 480}, .cell = {760, 80}}};
  Ui<Node> unranked{this, "rankInfoObj"};
  Ui<Text> rank{this, "rankValue"}, percent{this, "percentText"}, seasons{this, "seasonNum"};
  Ui<GradeShown> best{this, "highGroup"}, current{this, "curGroup"};
  Ui<Node> point{this, "point"}, connectLine{this, "connectLine"};

  void initView(const Value& board, const TournamentRecord& own) {
    const double place = board["self"].num(), count = board["cnt"].num();
    const double below = place == 0 || count == 0 ? 0 : (count - place) / count * 100;
    percent->set(trans("arena_rank_percent", format("%.2f", below)));
    unranked->show(place == 0);
    rank->show(place != 0);
    rank->set(trans("arena_myRankValue", place));
    seasons->set(trans("season_pass", own.seasons()));
    best->initView(gradeForScore(own.bestScore()));
    current->initView(gradeForScore(own.score()));
    pointAt(gradeForScore(own.score()).stage);
    std::vector<Value> sorted = board["list"].elements();
    std::ranges::stable_sort(sorted, {}, by("rank"));
    rows->refresh(std::move(sorted));
  }

 private:
  void pointAt(int stage) {
    const Vec2 grade = pyramid[std::clamp(stage, 1, static_cast<int>(std::size(pyramid))) - 1];
    const double length = std::hypot(grade.x - underlineEnd.x, grade.y - underlineEnd.y),
                 angle = std::asin((grade.x - underlineEnd.x) / length) * 180 / std::numbers::pi;
    point->position = grade;
    point->rotation = angle - 30;
    connectLine->position = underlineEnd;
    connectLine->rotation = angle - 90;
    connectLine->size.x = length - 5;
  }
};

struct ArenaRanksCtrl : CtrlOf<ArenaRanksView> {
  Value board;
  std::string zone, type;

  void init() override {
    view->menu->createMenuItems<ZoneTab>(
        zones,
        [](ZoneTab& tab, const Zone& of) {
          tab.text->set(trans("arena_" + std::string(of.key) + "_rankName"));
        },
        [this](const Zone& of) { choose(of.key, type); });
    for (const char* of : {ofServer, ofWorld})
      view->types->bindMenuItem(of, [this, of] { choose(zone, of); });
    view->rows->fill = [this](RankRow& row, const Value& rank, size_t index) {
      row.stripe->show(index % 2 == 1);
      row.btnViewDetail->onClick([this, rank] { go(ShowRival, rank["pid"], rank["sid"], zone); });
    };
  }
  void refresh() override {
    const auto [record, ofZone, ofType] = ArenaRanks.read(args);
    take(savedStateOr({{"board", record}, {"zone", ofZone}, {"type", ofType}}));
  }
  Value saveState() override { return {{"board", board}, {"zone", zone}, {"type", type}}; }

  void take(const Value& what) {
    board = what["board"];
    zone = findZone(what["zone"].text()).key;
    type = what["type"] == ofWorld ? ofWorld : ofServer;
    show();
  }
  void show() {
    view->menu->selectMenuItem(findZone(zone).number - 1);
    view->types->selectMenuItem(type);
    view->initView(board, Season().in(findZone(zone)));
  }

  // If the request fails, the previous ranking appears again.
  void choose(const std::string& ofZone, const std::string& ofType) {
    const Value before = saveState();
    zone = ofZone;
    type = ofType;
    show();
    run(ask(before));
  }
  Task<> ask(Value before) {
    const Reply ranks = co_await req::arenaRankInfo(zone, type);
    const bool isTold = ranks.success && ranks.val.isRecord();
    take(isTold ? Value{{"board", ranks.val}, {"zone", zone}, {"type", type}} : before);
  }
};
SCREEN(ArenaRanks, ArenaRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/ArenaRankBoard.prefab");

ICON_LABELS({"rankInfoObj", "You aren't ranked yet."});

LABELS({"ArenaRankMainCtrl", "rankings"}, {"types/server", "this server"}, {"types/world", "all servers"},
       {"highGroup/name", "best grade #"}, {"curGroup/name", "current grade #"}, {"zoneGroup", "warzones"});

}  // namespace
}  // namespace club::arena
