// The training base, where the player selects a drill or the quiz
#include "core/Lang.h"
#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuBar.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::training {
namespace {

constexpr double secondPageX = -300;

struct HubView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<MenuBar> menuBar{this, "menuBar"};
  Ui<ScreenTransitions> clips{this, "animator", "TrainingContentAnimation", "TrainingContentLeaveAnimation"};
  Ui<Text> remainingTimes{this, "remainingTimes"};
  Ui<VmButton> btnRank{this, "btnRank"};

  Ui<Node> contentTrans{this, "contentTrans"};
  Ui<Node> theoryObj{contentTrans, "theoryObj"};
  // In the order of `disciplines`
  Ui<VmButton> buttons[std::size(disciplines)]{{contentTrans, "shoot"},
                                               {contentTrans, "dribble"},
                                               {contentTrans, "steal"},
                                               {contentTrans, "save"},
                                               {theoryObj, "theory"}};
  Ui<Text> extraInfo{theoryObj, "extraInfo"};
  Ui<Node> theoryDisable{theoryObj, "theoryDisable"};

  Ui<VmButton> leftSwitchBtn{this, "leftSwitchBtn"}, rightSwitchBtn{this, "rightSwitchBtn"};
  Ui<Node> leftHideObj{this, "leftHideObj"}, rightHideObj{this, "rightHideObj"};

  // The quiz is on the first page. Without the quiz, only the second page is used.
  void showPage(bool isSecond) {
    const bool hasQuiz = attempts().isQuizOpen();
    contentTrans->position.x = isSecond ? secondPageX : 0;
    leftSwitchBtn->show(hasQuiz && isSecond);
    rightSwitchBtn->show(hasQuiz && !isSecond);
    leftHideObj->show(!isSecond);
    rightHideObj->show(isSecond);
  }

  void showAttempts() {
    const Attempts current = attempts();
    remainingTimes->set(current.drillsLeft());
    theoryObj->show(current.isQuizOpen());
    theoryDisable->show(current.quizzesLeft() <= 0);
    extraInfo->set(trans("brainTraining_extraTimes", current.quizzesLeft()));
  }
};

struct HubCtrl : CtrlOf<HubView> {
  Task<> requestData() override { co_await littleGameInfo(); }

  void init() override {
    for (size_t i = 0; i < std::size(disciplines); ++i)
      view->buttons[i]->onClick([kind = disciplines[i].kind] { choose(kind); });
    view->btnRank->onClick([] { go(Ranks, attempts().isQuizOpen()); });
    view->leftSwitchBtn->onClick([this] { view->showPage(false); });
    view->rightSwitchBtn->onClick([this] { view->showPage(true); });
  }

  void refresh() override {
    view->menuBar->enter(getLoadType());
    view->showAttempts();
    view->showPage(!attempts().isQuizOpen());
  }
  void onEnterScene() override {
    whileShown.on(AttemptsChanged, [this] { view->showAttempts(); });
  }

  static void choose(Kind kind) {
    if (attempts().attemptsLeft(kind) > 0)
      go(Trainees, kind);
    else if (kind != Quiz)  // the quiz's button already says that none are left
      showToast("training_tips1");
  }
};
SCREEN(Training, HubCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/Training.prefab");

LABELS({"contentTrans/shoot", "shooting"}, {"contentTrans/dribble", "dribbling"},
       {"contentTrans/save", "goalkeeping"}, {"Training/btnRank", "rankings"}, {"contentTrans", ""},
       {"theoryObj/extraInfo", ""}, {"remainingTimes", "drills left"}, {"contentTrans/steal", "tackling"},
       {"Training/theory", "quiz"}, {"Training/leftSwitchBtn", hiddenLabel},
       {"Training/rightSwitchBtn", hiddenLabel}, {"theoryObj", ""}, {"TrainCtrl", "training"});

ROLES({"contentTrans/shoot", mainActionRole});

ICON_LABELS({"theoryDisable", "(none left today)"}, {"leftHideObj", ""}, {"rightHideObj", ""});

}  // namespace
}  // namespace club::training
