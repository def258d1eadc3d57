// A list of the Talmira League's knockout matches, by round
#include "features/arena/Fixture.h"
#include "features/arena/Pages.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"

namespace club::arena {
namespace {

// Two columns, one for each leg
constexpr ListLayout cells = {.view = {1000, 560}, .cell = {500, 80}};

// A match, or the title of a leg. If a round has only one leg, the second title is an empty cell.
struct Cell {
  Value match;
  Value stage;
  int leg = 0, legCount = 0;
};

std::vector<Cell> cellsOf(const Value& board) {
  std::vector<Cell> all;
  for (const char* stage : knockoutStages) {
    const Value ties = board[stage];
    if (ties.size() == 0) continue;
    const int legCount = static_cast<int>(ties[0].size());
    for (const int leg : {1, 2}) all.push_back({{}, stage, leg, legCount});
    for (const Value& tie : ties.items())
      for (size_t leg = 0; leg < tie.size(); ++leg)
        all.push_back({tie[leg], stage, static_cast<int>(leg) + 1});
  }
  return all;
}

struct CellView : View {
  Ui<Node> title{this, "title"};
  Ui<Text> round{title, "round"}, time{title, "time"};
  Ui<FixtureView> bar{this, "bar"};
  Ui<TerminalLabel> secondLeg{this, "(second leg)"};

  void initView(const Cell& cell) {
    const bool isMatch = cell.match.isRecord();
    bar->show(isMatch);
    secondLeg->show(isMatch && cell.leg == 2);
    title->show(!isMatch && cell.leg <= cell.legCount);
    if (isMatch) return bar->initView(cell.match);
    round->set(roundName(cell.stage, cell.leg, cell.legCount == 1));
    time->set(kickOffText(cell.stage, cell.leg));
  }
};

struct KnockoutListView : View {
  Ui<ListView<CellView, Cell>> matches{this, "listView", cells};
  Ui<Node> waitProcess{this, "waitProcess"};
};

struct KnockoutListCtrl : CtrlOf<KnockoutListView> {
  void refresh() override {
    const auto [board, zone] = KnockoutListPage.read(args);
    const std::vector<Cell> all = cellsOf(board);
    view->waitProcess->show(all.empty());
    view->matches->refresh(all);
  }
};
SCREEN(KnockoutListPage, KnockoutListCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaOutSchedulePage.prefab");

ICON_LABELS({"waitProcess", "Come back after the group stage to see the knockout matches."});

LABELS({"ArenaOutSchedulePage", "knockout"});

}  // namespace
}  // namespace club::arena
