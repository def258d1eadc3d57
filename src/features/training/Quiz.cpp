// The quiz at the training base
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/training/Training.h"
#include "game/club/CrestView.h"
#include "host/FixedKeys.h"
#include "host/Labels.h"
#include "host/Time.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ExitWarning.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/control/addPart.h"

namespace club::training {
namespace {

constexpr int answerTime = 10;  // seconds
constexpr int maxAnswers = 4;
constexpr int noAnswer = 5;  // in a request, if the time is up
constexpr double pauseAfterAnswer = 1;

// The bars change their colour when this many seconds are left.
constexpr struct {
  int secondsLeft;
  const char* name;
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
  Ui<Node> looks[std::size(barLooks)]{
      {this, barLooks[0].name}, {this, barLooks[1].name}, {this, barLooks[2].name}};
  void setLook(size_t look) {
    for (size_t i = 0; i < std::size(looks); ++i) looks[i]->show(i == look);
  }
};

struct QuestionBoard : View {
  Ui<Text> question{this, "question"}, time{this, "time"};
  Ui<Node> cutDownGroup{this, "cutDownGroup"};
  Parts<TimeBar> bars = addParts<TimeBar>(*cutDownGroup, "bar", answerTime);
  Parts<AnswerButton> answers = addParts<AnswerButton>(*this, "btn", maxAnswers);

  void initView(const Value& record, int index) {
    question->set(trans("brain_questionDesc", index + 1, record["desc"]));
    for (int i = 0; i < maxAnswers; ++i) answers[i]->initView(record["option"][i]);
  }

  void showTime(int secondsLeft) {
    time->set(trans("time_second", secondsLeft));
    for (int i = 0; i < answerTime; ++i) {
      TimeBar& bar = *bars[i];  // the last bar disappears last
      bar.show(i == answerTime - 1 ? secondsLeft > 0 : i < secondsLeft - 1);
      for (size_t look = 0; look < std::size(barLooks); ++look)
        if (secondsLeft == barLooks[look].secondsLeft) bar.setLook(look);
    }
  }

  void showAnswer(int answer, const Value& verdict) {
    const int correctAnswer = verdict["answer"].toint();
    const bool isRight = verdict["isCorrect"].isTruthy();
    // The server can refuse even the correct answer. Then it is only shown as the correct one.
    if (answer < maxAnswers && (isRight || answer != correctAnswer)) answers[answer]->showChosen(isRight);
    if (!isRight && correctAnswer >= 0 && correctAnswer < maxAnswers)
      answers[correctAnswer]->rightLight->show();
  }
};

// ---- The end ----

struct QuizRow : View {
  Ui<RankMark> place{this, "place"};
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
  Ui<ListView<QuizRow>> ranks{this, "scrollView", ListLayout{.view = {900, 480}, .cell = {900, 100}}};

  void initView(const Value& settlement) {
    const int correctCount = settlement["correctCnt"].toint();
    const Value goals = tables()["LittleGame"][findDiscipline(Quiz).gameID];
    const bool isBigSuccess = correctCount >= goals["bigSuccess"].num();
    resultCount->set(trans("brain_selfCount", correctCount));
    resultTime->set(trans("brain_selfTime", settlement["useTime"]));
    success->show(!isBigSuccess && correctCount >= goals["success"].num());
    bigSuccess->show(isBigSuccess);
    ranks->refresh(settlement["rank"]["rankTop"]);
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

  void showSection(const Node& section) {
    ruleArea->show(&section == &*ruleArea);
    board->show(&section == &*board);
    result->show(&section == &*result);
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
  void refresh() override { view->showSection(*view->ruleArea); }

  bool onBack() override { return view->board->isShown() && !view->btnBack->isShown(); }

  Task<> play() {
    const Reply reply = co_await littleGameBeginAnswer(BrainQuiz.read(args));
    if (!reply.success) co_return;
    view->showSection(*view->board);
    Value settlement;
    for (int index = 0; const Value& question : reply.val["qlist"].items()) {
      settlement = (co_await askQuestion(question, index)).val["settlement"];
      co_await seconds(pauseAfterAnswer);
      ++index;
    }
    if (!settlement.isRecord()) {
      showToast("brain_cutShort");
      co_return back();
    }
    view->result->initView(settlement);
    view->showSection(*view->result);
    go(Outcome, settlement["result"]);
  }

  Task<Reply> askQuestion(Value question, int index) {
    QuestionBoard& board = *view->board;
    board.initView(question, index);
    const double askedAt = hostTime().realTime;
    Deferred<int> choice = nextAnswer();
    whileShown.run(countDownTo(choice));
    while (true) {
      const int answer = co_await choice;
      const double useTime = std::round((hostTime().realTime - askedAt) * 100) / 100;
      const Reply reply = co_await littleGameAnswer(index, answer, useTime);
      view->btnBack->show(!reply.success);
      if (reply.success) {
        board.showAnswer(answer, reply.val);
        co_return reply;
      }
      choice = nextAnswer();
    }
  }

  Deferred<int> nextAnswer() {
    const Deferred<int> choice;
    for (int i = 0; i < maxAnswers; ++i) view->board->answers[i]->onClick([choice, i] { choice.give(i); });
    return choice;
  }

  Task<> countDownTo(Deferred<int> choice) {
    for (int secondsLeft = answerTime; secondsLeft > 0 && !choice.hasValue(); --secondsLeft) {
      view->board->showTime(secondsLeft);
      co_await seconds(1);
    }
    if (choice.hasValue()) co_return;
    view->board->showTime(0);
    choice.give(noAnswer);
  }
};
SCREEN(BrainQuiz, QuizCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/Brain/BrainTrainingCanvas.prefab");

REGISTER(ExitWarning, {[]() -> std::string {
           const auto* quiz = currentView<QuizView>();
           return quiz && quiz->board->isVisible() ? trans("exit_unfinished_quiz") : "";
         }});

LABELS({"BrainTrainingCtrl", "quiz"}, {"question", "question"}, {"BrainTrainingCanvas/text", "answer #"},
       {"BrainTrainingCanvas/count", "correct answers"}, {"questionPage", ""}, {"operateArea", "question"});

KEYS({"BrainTrainingCanvas/btn1", "1"}, {"BrainTrainingCanvas/btn2", "2"}, {"BrainTrainingCanvas/btn3", "3"},
     {"BrainTrainingCanvas/btn4", "4"});

ICON_LABELS({"rightIcon", "(right)"}, {"rightLight", "(right)"}, {"BrainTrainingCanvas/rightBg", ""},
            {"wrongBg", "(wrong)"}, {"BrainTrainingCanvas/success", "Well done."},
            {"BrainTrainingCanvas/bigSuccess", "Brilliant!"});

}  // namespace
}  // namespace club::training
