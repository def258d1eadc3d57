// The group and knockout matches of the Talmira League
#include <algorithm>

#include "features/arena/ArenaBar.h"
#include "features/arena/Fixture.h"
#include "features/arena/Pages.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/PageHost.h"

namespace club::arena {
namespace {

struct Tab {
  const char *name, *page;
  bool isKnockout;
};
constexpr Tab tabs[] = {{"groups", GroupsPage.path, false},
                        {"knockout", BracketPage.path, true},
                        {"matches", KnockoutListPage.path, true}};

struct CompetitionView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuScript", ButtonGroup::Names{tabs[0].name, tabs[1].name, tabs[2].name}};
  Ui<VmButton> btnRule{this, "btnRule"};
  Ui<Node> pageArea{this, "pageArea"};
};

struct CompetitionCtrl : CtrlOf<CompetitionView> {
  Task<> requestData() override { co_await ensureClubsAndCalendarLoaded(); }

  void init() override {
    pages_.slot = view->pageArea;
    for (const Tab& tab : tabs) view->menu->bindMenuItem(tab.name, [this, &tab] { show(tab); });
    view->btnRule->onClick(
        [this] { go(ArenaRules, current_->isKnockout ? knockoutRulesPage : groupRulesPage); });
  }
  void refresh() override {
    const auto [name, newZone] = Competition.read(args);
    const auto* tab = std::ranges::find(tabs, savedStateOr(name).text(), &Tab::name);
    zone_ = newZone;
    for (Board* board : {&groups_, &knockout_}) *board = {};
    show(tab == std::end(tabs) ? tabs[0] : *tab);
  }
  void onExitScene() override { pages_.leave(); }
  Value stateToSave() override { return current_->name; }

 private:
  struct Board {
    Value record;
    TaskHandle request;
  };
  Board groups_, knockout_;
  const Tab* current_ = &tabs[0];
  std::string zone_;
  PageHost pages_;

  void show(const Tab& tab) {
    current_ = &tab;
    Board& board = tab.isKnockout ? knockout_ : groups_;
    view->menu->selectMenuItem(tab.name);
    pages_.show(tab.page, {board.record, zone_});
    if (board.record.isAbsent() && !board.request.isRunning())
      board.request = whileShown.run(requestBoard(tab.isKnockout));
  }
  Task<> requestBoard(bool isKnockout) {
    Request request = isKnockout ? getArenaOutScheduleBoard() : getArenaGroupSchedule();
    const Reply reply = co_await std::move(request);
    if (!reply.success) co_return;
    (isKnockout ? knockout_ : groups_).record = reply.val;
    if (current_->isKnockout == isKnockout) show(*current_);
  }
};
SCREEN(Competition, CompetitionCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ScheduleList.prefab");

LABELS({"ArenaScheduleListCtrl", "all matches"}, {"menuScript/knockout", "bracket"},
       {"menuScript/matches", "knockout"});

}  // namespace
}  // namespace club::arena
