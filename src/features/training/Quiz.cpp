// The training quiz: ten seconds for each answer, then the result and a ranking
#include <cmath>

#include "core/Lang.h"
#include "features/training/Training.h"
#include "game/club/CrestView.h"
#include "game/requests/Quest.h"
#include "host/Labels.h"
#include "host/Time.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ExitWarning.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/control/PlaceMark.h"
#include "tessel/control/addPart.h"

namespace club::training {
namespace {

constexpr int answerTime = 10;  // seconds
constexpr int mostAnswers = 4, noAnswer = 5;
constexpr double pause = 1;
constexpr int forSuccess = 4, forBigSuccess = 8;

constexpr struct {
  int from;
  const char* look;
} barLooks[] = {{answerTime, "green"}, {5, "orange"}, {3, "red"}};

// ---- A question ----

struct AnswerButton : VmButton {
  Ui<Text> label{this, "text"};
  Ui<Node> selected{this, "selected"}, rightBg{selected, "rightBg"}, rightIcon{selected, "rightIcon"},
      wrongBg{selected, "wrongBg"};
  Ui<Node> rightLight{this, "rightLight"};

  void initView(const Value& answer) {
    show(!answer.isAbsent());
    label->set(answer);
    selected->hide();
    rightLight->hide();
  }
  void showChosen(bool isRight) {
    selected->show();
    rightBg->show(isRight);
    rightIcon->show(isRight);
    wrongBg->show(!isRight);
  }
};

struct TimeBar : View {
  Ui<Node> looks[std::size(barLooks)]{{this, "green"}, {this, "orange"}, {this, "red"}};
  void setLook(size_t look) {
    for (size_t i = 0; i < std::size(looks); ++i) looks[i]->show(i == look);
  }
};

struct QuestionBoard : View {
  Ui<Text> question{this, "question"}, time{this, "time"};
  Ui<Node> cutDownGroup{this, "cutDownGroup"};
  Parts<TimeBar> bars = addParts<TimeBar>(*cutDownGroup, "bar", answerTime);
  Parts<AnswerButton> answers = addParts<AnswerButton>(*this, "btn", mostAnswers);

  void initView(const Value& request, int index) {
    question->set(trans("brain_questionDesc", index + 1, request["desc"]));
    for (int i = 0; i < mostAnswers; ++i) answers[i]->initView(request["option"][i]);
  }

  void showTime(int left) {
    time->set(trans("time_second", left));
    for (int i = 0; i < answerTime; ++i) {
      TimeBar& bar = *bars[i];
      bar.show(i == answerTime - 1 ? left > 0 : i < left - 1);
      for (size_t look = 0; look < std::size(barLooks); ++look)
        if (left == barLooks[look].from) bar.setLook(look);
    }
  }

  void showAnswer(int chosen, const Value& judged) {
    const int right = judged["answer"].toint();
    const bool isRight = judged["isCorrect"].isTrue();
    // A correct answer that arrives too late isn't marked as wrong.
    if (chosen < mostAnswers && (isRight || chosen != right)) answers[chosen]->showChosen(isRight);
    if (!isRight && right >= 0 && right < mostAnswers) answers[right]->rightLight->show();
  }
};

// ---- The end ----

struct QuizRow : View {
  Ui<PlaceMark> place{this, "place"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Text> name{this, "name"}, count{this, "count"}, time{this, "time"};

  void initView(const Value& manager) {
    place->initView(manager["rank"], "ladder_rank");
    teamLogo->initView(manager["logo"]);
    name->setUserText(manager["name"]);
    count->set(manager["result"]);
    time->set(trans("time_second", manager["useTime"]));
  }
};

struct ResultArea : View {
  Ui<Text> resultCount{this, "resultCount"}, resultTime{this, "resultTime"};
  Ui<Node> success{this, "success"}, bigSuccess{this, "bigSuccess"};
  Ui<ListView<QuizRow>> ranks{this, "scrollView", Cells{.view = {900, 480}, .cell = {900, 100}}};

  void initView(const Value& settled) {
    const int right = settled["correctCnt"].toint();
    resultCount->set(trans("brain_selfCount", right));
    resultTime->set(trans("brain_selfTime", settled["useTime"]));
    success->show(right >= forSuccess && right < forBigSuccess);
    bigSuccess->show(right >= forBigSuccess);
    ranks->refresh(settled["rank"]["rankTop"]);
  }
};

struct QuizView : View {
  Ui<Node> questionPage{this, "questionPage"};
  Ui<Node> ruleArea{questionPage, "ruleArea"};
  Ui<Text> ruleTitle{ruleArea, "ruleTitle"}, ruleText{ruleArea, "ruleText"};
  Ui<VmButton> btnStart{ruleArea, "btnStart"};
  Ui<QuestionBoard> board{questionPage, "operateArea"};
  Ui<ResultArea> result{this, "resultArea"};
  Ui<BackButton> btnBack{this, "btnBack"};

  void showPart(const Node& part) {
    ruleArea->show(&part == &*ruleArea);
    board->show(&part == &*board);
    result->show(&part == &*result);
    btnBack->show(result->isShown());
  }
};

// ---- How it goes ----

struct QuizCtrl : CtrlOf<QuizView> {
  void init() override {
    view->ruleTitle->set(trans("brain_ruleTitle"));
    view->ruleText->set(trans("brain_ruleText"));
    view->btnStart->onClick([this] { whileShown.run(play()); });
  }
  void refresh() override { view->showPart(*view->ruleArea); }

  // Blocks the back key during the questions, because leaving would end the quiz.
  bool onBack() override { return view->board->isShown() && !view->btnBack->isShown(); }

  Task<> play() {
    const Reply begun = co_await req::littleGameBeginAnswer(BrainQuiz.read(args));
    if (!begun.success) co_return;
    view->showPart(*view->board);
    Value settled;
    int index = 0;
    for (const Value& question : begun.val["qlist"].items()) {
      const Reply judged = co_await askOne(question, index++);
      settled = judged.val["settlement"];
      co_await seconds(pause);
    }
    if (!settled.isRecord()) {
      showToast("brain_cutShort");
      co_return back();
    }
    view->result->initView(settled);
    view->showPart(*view->result);
    go(Outcome, settled["result"]);
  }

  Task<Reply> askOne(Value question, int index) {
    QuestionBoard& board = *view->board;
    board.initView(question, index);
    const double asked = hostTime().unscaled;
    Deferred<int> chosen = nextAnswer();
    whileShown.run(countDownTo(chosen));
    while (true) {
      const int answer = co_await chosen;
      const double useTime = std::round((hostTime().unscaled - asked) * 100) / 100;
      const Reply judged = co_await req::littleGameAnswer(index, answer, useTime);
      view->btnBack->show(!judged.success);
      if (judged.success) {
        board.showAnswer(answer, judged.val);
        co_return judged;
      }
      chosen = nextAnswer();
    }
  }

  Deferred<int> nextAnswer() {
    const Deferred<int> chosen;
    for (int i = 0; i < mostAnswers; ++i) view->board->answers[i]->onClick([chosen, i] { chosen.give(i); });
    return chosen;
  }

  Task<> countDownTo(Deferred<int> chosen) {
    for (int left = answerTime; left > 0 && !chosen.given(); --left) {
      view->board->showTime(left);
      co_await seconds(1);
    }
    if (chosen.given()) co_return;
    view->board->showTime(0);
    chosen.give(noAnswer);
  }
};
SCREEN(BrainQuiz, QuizCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/Brain/BrainTrainingCanvas.prefab");

REGISTER(ExitWarning, {[]() -> std::string {
           const SceneInfo* screen = scenes().curSceneInfo();
           const auto* quiz = screen ? dynamic_cast<const QuizView*>(screen->view.get()) : nullptr;
           return quiz && quiz->board->isVisible() ? "This quiz isn't over. The attempt is lost if you leave."
                                                   : "";
         }});

LABELS({"BrainTrainingCtrl", "quiz"}, {"question", "question"}, {"BrainTrainingCanvas/text", "answer: #"});

ICON_LABELS({"rightIcon", "(right)"}, {"rightLight", "(right)"}, {"rightBg", ""}, {"wrongBg", "(wrong)"},
            {"BrainTrainingCanvas/success", "Well done."}, {"BrainTrainingCanvas/bigSuccess", "Brilliant!"});

}  // namespace
}  // namespace club::training
