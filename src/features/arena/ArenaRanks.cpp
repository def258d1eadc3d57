// Club rankings for each warzone of the Talmira League
#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Lang.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Fixture.h"
#include "features/arena/Grade.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::arena {
namespace {

constexpr const char *serverType = "server", *worldType = "world";
// On the picture of a pyramid, a point marks the club's grade. A line connects this point with the
// underline of the grade's name, which is higher. `pyramid` contains the point's position for each grade.
constexpr Vec2 pyramid[] = {{-11.7, -191.3}, {6.1, -156.2}, {0, -89}, {2.4, -62.6}, {10, -5}, {15.5, 26.8}};
constexpr Vec2 underlineEnd{300, 60};
constexpr double pointPictureAngle = 30, linePictureAngle = 90;  // the angles at which the pictures are drawn
constexpr double lineGap = 5;                                    // between the line and the point

struct RankRow : View {
  Ui<Node> stripe{this, "bgColor"};
  Ui<RankMark> place{this, "rankGroup"};
  Ui<CrestView> logo{this, "teamLogo"};
  Ui<Text> name{this, "teamName"}, grade{this, "teamStage"};
  Ui<Image> gradeIcon{this, "teamStageLogo"};
  Ui<Node> you{this, "you"};
  Ui<VmButton> btnViewDetail{this, "btnViewDetail"};

  void initView(const Value& row) {
    const Grade clubGrade = gradeForScore(row["score"].num());
    place->initView(row["rank"]);
    logo->initView(row["logo"]);
    name->setUserText(row["name"]);
    name->color = clubNameColor(row["pid"]);
    you->show(row["pid"] == PlayerInfoModel().getID());
    grade->set("—" + clubGrade.name() + "—");
    gradeIcon->sprite = gradeStagePicture(clubGrade.stage);
  }
};

struct ZoneTab : VmButton {
  Ui<Text> text{this, "text"};
};

struct GradeLabel : View {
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
  Ui<ButtonGroup> types{this, "types", ButtonGroup::Names{serverType, worldType}};
  Ui<ListView<RankRow>> rows{this, "scrollView", ListLayout{.view = {760, 480}, .cell = {760, 80}}};
  Ui<Node> unranked{this, "rankInfoObj"};
  Ui<Text> rank{this, "rankValue"}, percent{this, "percentText"}, seasons{this, "seasonNum"};
  Ui<GradeLabel> best{this, "highGroup"}, current{this, "curGroup"};
  Ui<Node> point{this, "point"}, connectLine{this, "connectLine"};

  void initView(const Value& board, const TournamentRecord& record) {
    const double ownRank = board["self"].num(), clubCount = board["cnt"].num();
    const double percentBelow = ownRank == 0 || clubCount == 0 ? 0 : (clubCount - ownRank) / clubCount * 100;
    percent->set(trans("arena_rank_percent", format("%.2f", percentBelow)));
    unranked->show(ownRank == 0);
    rank->show(ownRank != 0);
    rank->set(trans("arena_myRankValue", ownRank));
    seasons->set(trans("season_pass", record.seasonCount()));
    best->initView(gradeForScore(record.bestScore()));
    current->initView(gradeForScore(record.score()));
    pointAt(gradeForScore(record.score()).stage);
    std::vector<Value> sorted = board["list"].elements();
    std::ranges::stable_sort(sorted, {}, numericField("rank"));
    rows->refresh(std::move(sorted));
  }

 private:
  void pointAt(int stage) {
    const Vec2 grade = pyramid[std::clamp(stage, 1, static_cast<int>(std::size(pyramid))) - 1];
    const double length = std::hypot(grade.x - underlineEnd.x, grade.y - underlineEnd.y),
                 angle = std::asin((grade.x - underlineEnd.x) / length) * 180 / std::numbers::pi;
    point->position = grade;
    point->rotation = angle - pointPictureAngle;
    connectLine->position = underlineEnd;
    connectLine->rotation = angle - linePictureAngle;
    connectLine->size.x = length - lineGap;
  }
};

struct ArenaRanksCtrl : CtrlOf<ArenaRanksView> {
  Value board;
  std::string zone, type;

  void init() override {
    view->menu->createMenuItems<ZoneTab>(
        zones,
        [](ZoneTab& tab, const Zone& tabZone) {
          tab.text->set(trans("arena_" + std::string(tabZone.key) + "_rankName"));
        },
        [this](const Zone& tabZone) { return request(tabZone.key, type); });
    for (const char* rankType : {serverType, worldType})
      view->types->bindMenuItem(rankType, [this, rankType] { return request(zone, rankType); });
    view->rows->fill = [this](RankRow& row, const Value& rank, size_t index) {
      row.stripe->show(index % 2 == 1);
      row.btnViewDetail->onClick([this, rank] { go(ShowRival, rank["pid"], rank["sid"], zone); });
    };
  }
  void refresh() override {
    const auto [newBoard, newZone, newType] = ArenaRanks.read(args);
    const Value state = savedStateOr({{"board", newBoard}, {"zone", newZone}, {"type", newType}});
    show(state["board"], state["zone"].text(), state["type"].text());
  }
  Value stateToSave() override { return {{"board", board}, {"zone", zone}, {"type", type}}; }

  void show(const Value& newBoard, const std::string& newZone, const std::string& newType) {
    board = newBoard;
    zone = findZone(newZone).key;
    type = newType == worldType ? worldType : serverType;
    view->menu->selectMenuItem(findZone(zone).number - 1);
    view->types->selectMenuItem(type);
    view->initView(board, Season().recordIn(findZone(zone)));
  }

  // Returns true, so that `show` selects the tab after the reply.
  bool request(const std::string& newZone, const std::string& newType) {
    run(load(newZone, newType));
    return true;
  }
  Task<> load(std::string newZone, std::string newType) {
    const Reply ranks = co_await arenaRankInfo(newZone, newType);
    if (ranks.success && ranks.val.isRecord()) show(ranks.val, newZone, newType);
  }
};
SCREEN(ArenaRanks, ArenaRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/ArenaRankBoard.prefab");

ICON_LABELS({"rankInfoObj", "You aren't ranked yet."}, {"ArenaRankBoard/bgColor", ""});

LABELS({"ArenaRankMainCtrl", "rankings"}, {"ArenaRankBoard/types", "clubs on"},
       {"types/server", "this server"}, {"types/world", "all servers"}, {"highGroup/name", "best grade #"},
       {"curGroup/name", "current grade #"}, {"zoneGroup", "warzones"});

}  // namespace
}  // namespace club::arena
