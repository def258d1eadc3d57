// Rankings of managers in each drill and in the quiz
#include "core/Format.h"
#include "core/Lang.h"
#include "features/training/Training.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/club/CrestView.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/control/Timer.h"

namespace club::training {
namespace {

constexpr Color ownColor{0.98, 0.92, 0.275, 1}, othersColor;
constexpr const char* unranked = "--";

struct ResultCells : View {
  Ui<Node> otherDetail{this, "otherDetail"}, brainDetail{this, "brainDetail"};
  Ui<Text> detailTitle{otherDetail, "detailTitle"}, detailCount{otherDetail, "detailCount"};
  Ui<Text> brainCount{brainDetail, "brainCount"}, brainTime{brainDetail, "brainTime"};

  void initView(const Discipline& discipline, const Value& record) {
    const auto textOf = [&](const char* field, bool isTime) {
      if (record.isAbsent()) return std::string(unranked);
      return isTime ? formatStopwatchTime(record[field].num()) : record[field].text();
    };
    const bool isQuiz = discipline.kind == Quiz;
    brainDetail->show(isQuiz);
    otherDetail->show(!isQuiz);
    brainCount->set(textOf("result", false));
    brainTime->set(textOf("useTime", true));
    if (!isQuiz) detailTitle->set(trans(discipline.resultKey));
    detailCount->set(textOf("result", discipline.isScoredByTime));
  }
};

struct RankRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Text> name{this, "name"};
  Ui<LevelText> level{this, "level"};
  Ui<ResultCells> result{this, "result"};

  void initView(const Value& manager) {
    place->initView(manager["rank"], "ladder_rank");
    teamLogo->initView(manager["logo"]);
    name->setUserText(manager["name"]);
    name->color = manager["_id"] == PlayerInfoModel().getID() ? ownColor : othersColor;
    level->set("Lv ", manager["lvl"]);
  }
};

struct OwnPlace : View {
  Ui<RankMark> place{this, "place"};
  Ui<Text> normalRank{this, "normalRank"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Text> name{this, "name"};
  Ui<LevelText> level{this, "level"};
  Ui<ResultCells> result{this, "result"};

  void initView(const Discipline& discipline, const Value& board) {
    const PlayerInfoModel me;
    const bool isRanked = board["selfRank"].num() > -1;
    place->show(isRanked);
    place->initView(board["selfRank"], "ladder_rank");
    normalRank->set(isRanked ? "" : trans("train_rankOut"));
    teamLogo->initView(me.getTeamLogo());
    name->setUserText(me.getName());
    level->set("lv ", me.getLevel());
    result->initView(discipline, isRanked ? board["selfInfo"] : Value());
  }
};

struct RankTab : VmButton {
  Ui<Text> label{this, "normalText"};
};

struct RanksView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> tabs{this, "tabGroup"};
  Ui<OwnPlace> own{this, "own"};
  Ui<ListView<RankRow>> ranks{this, "scrollView", ListLayout{.view = {900, 480}, .cell = {900, 100}}};
  Ui<Text> refreshTime{this, "refreshTime"};
};

struct RanksCtrl : CtrlOf<RanksView> {
  Discipline discipline = disciplines[0];
  TaskHandle countdown;

  void init() override {
    view->ranks->fill = [this](RankRow& row, const Value& manager) {
      row.result->initView(discipline, manager);
    };
    view->own->hide();
  }
  void refresh() override { whileShown.run(load(discipline, savedState)); }
  Value stateToSave() override { return view->ranks->getScrollNormalizedPos(); }

  Task<> load(Discipline next, Value scrollPosition = {}) {
    const Reply reply = co_await littleGameRankInfo(int{next.kind});
    if (!reply.success || !reply.val.isRecord()) co_return;
    discipline = next;
    showTabs();
    view->own->show();
    view->own->initView(discipline, reply.val);
    view->ranks->refresh(reply.val["rankTop"], scrollPosition);
    countdown = whileShown.run(countDown(endTimeAfter(reply.val["refreshTime"]), [this](double secondsLeft) {
      view->refreshTime->set(formatTimeWithUnits(secondsLeft));
    }));
  }

  void showTabs() {
    if (view->tabs->getMenuCount() == 0) makeTabs();
    view->tabs->button(Quiz - 1)->show(Ranks.read(args));
    view->tabs->selectMenuItem(discipline.kind - 1);
  }

  void makeTabs() {
    view->tabs->createMenuItems<RankTab>(
        disciplines, [](RankTab& tab, const Discipline& each) { tab.label->set(trans(each.rankTabKey)); },
        [this](const Discipline& each) {
          whileShown.run(load(each));
          return true;  // `load` selects the tab after the reply has arrived
        });
  }
};
SCREEN(Ranks, RanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/Rank/TrainingRankBoard.prefab");

LABELS({"TrainingRankBoard/own", "you"}, {"otherDetail", ""}, {"brainDetail", ""},
       {"TrainRankCtrl", "training rankings"}, {"tabGroup", "drills"}, {"refreshTime", "next update in #"},
       {"brainCount", "correct answers"}, {"brainTime", "time #"}, {"detailCount", ""});

}  // namespace
}  // namespace club::training
