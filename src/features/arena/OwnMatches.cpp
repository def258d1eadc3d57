// The player's own matches in the Talmira League
#include "features/arena/Arena.h"
#include "features/arena/Fixture.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::arena {
namespace {

struct MatchRow : View {
  Ui<Text> round{this, "round"};
  Ui<FixtureView> team{this, "team"};
  Ui<Text> time{this, "time"};

  void initView(const Value& match) {
    const Value stage = match["gameStage"];
    const int number = match["stageOrder"].toint() + 1;
    round->set(roundName(stage, number, stage == "final"));
    time->set(kickOffText(stage, number));
    team->initView(match);
  }
};

struct OwnMatchesView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<MatchRow>> matches{this, "matches", ListLayout{.view = {1000, 560}, .cell = {1000, 80}}};
};

struct OwnMatchesCtrl : CtrlOf<OwnMatchesView> {
  void refresh() override { view->matches->refresh(OwnMatches.read(args)); }
};
SCREEN(OwnMatches, OwnMatchesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/PersonSchedule.prefab");

LABELS({"PersonSchedule", "your matches"}, {"PersonSchedule/time", "#"});

}  // namespace
}  // namespace club::arena
