// Lets the player choose a card for training, and then play the drill or skip it.
#include <algorithm>
#include <utility>
#include <vector>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Unlock.h"
#include "game/card/CardFace.h"
#include "game/card/CardStrength.h"
#include "game/card/SkillItemModel.h"
#include "game/pay/AttemptButton.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::training {
namespace {

constexpr int lowestQuality = 1;

// ---- Cards that can train ----

bool canLearnMore(const SkillItemModel& skill) { return !skill.isAtCurrentMaxLevel(); }

// Unlike `isAtMaximum`, counts locked skills.
bool hasRoom(const CardModel& card) { return std::ranges::any_of(skillsOf(card), canLearnMore); }
bool isAtMaximum(const CardModel& card) {
  return std::ranges::none_of(
      skillsOf(card), [](const SkillItemModel& skill) { return skill.isOpen() && canLearnMore(skill); });
}

bool canTrain(const CardModel& card, const Value& positions) {
  return card.getCardQuality() != lowestQuality && card.getUpgrade() >= upgradesNeededForSkillTraining &&
         hasRoom(card) && std::ranges::any_of(positions.elements(), [&](const Value& code) {
           return card.plays(code.text());
         });
}

Value traineesFor(const Discipline& discipline) {
  const Value team = PlayerTeamsModel().getCurrentTeam(),
              positions = tables()["LittleGame"][discipline.gameID]["positionLimit"];
  struct Trainee {
    int group;
    double weakness;
    Value pcid;
  };
  std::vector<Trainee> all;
  for (const Value& pcid : PlayerCardsMapModel().getCardList()) {
    const CardModel card = CardModel::owned(pcid);
    if (!canTrain(card, positions)) continue;
    const int group = isPlayerAmongStarters(team, pcid) ? 0 : isPlayerOnBench(team, pcid) ? 1 : 2;
    all.push_back({group, -getPower(card), pcid});
  }
  std::ranges::sort(all, {},
                    [](const Trainee& trainee) { return std::pair(trainee.group, trainee.weakness); });
  const Value pcids = Value::list();
  for (const Trainee& trainee : all) pcids.push(trainee.pcid);
  return pcids;
}

// ---- Views ----

struct TraineeFrame : View {
  Ui<PlayersCardItem> card{this, "card"};
  Ui<CardName> name{this, "name"};
  Ui<Node> mask{this, "mask"}, maxPointSign{this, "maxPointSign"};
  Ui<Node> border{this, "border"}, checkMark{this, "checkMark"};
  Ui<VmButton> btnClick{this, "btnClick"};

  TraineeFrame() { card->showName(false); }
  void initView(const Value& pcid) {
    const CardModel model = CardModel::owned(pcid);
    card->initView(model);
    name->set(model.getName());
    mask->show(isAtMaximum(model));
    maxPointSign->show(isAtMaximum(model));
  }
  void mark(bool isChosen) {
    border->show(isChosen);
    checkMark->show(isChosen);
  }
};

struct TraineesView : DialogView {
  Ui<BackButton> closeBtn{this, "close"};
  Ui<Text> trainDesc{this, "trainDesc"};
  Ui<PickList<TraineeFrame>> cards{this, "scroll",
                                   ListLayout{.view = {640, 480}, .cell = {150, 230}, .space = {10, 10}}};
  Ui<Node> hintText{this, "hintText"};
  Ui<Image> trainPlayerImage{this, "trainPlayerImage"};
  Ui<TraineeFrame> trainPlayerFrame{this, "trainPlayerFrame"};
  Ui<Node> maxSkillHint{this, "maxSkillHint"};
  Ui<AttemptButton> train{this, "train"}, sweep{this, "sweep"};
  Ui<Node> grayText{train, "grayText"}, goldText{train, "goldText"};
  Ui<TerminalOnlyText> trainText{train, "trainText"}, sweepText{sweep, "sweepText"}, opens{sweep, "opens"};

  TraineesView() {
    trainPlayerFrame->btnClick->hide();
    trainPlayerFrame->mark(false);
    opens->set(unlockHint(tables()["LevelLimit"]["littleGameSweep"]["playerLevel"]));
  }

  void initView(const Discipline& discipline) {
    const bool isQuiz = discipline.kind == Quiz;
    trainText->set(trans(isQuiz ? "training_quiz" : "training_drill"));
    sweepText->set(trans(isQuiz ? "training_quiz_sweep" : "training_drill_sweep"));
    trainDesc->set(isQuiz ? "" : trans("training_desc", trans(discipline.nameKey)));
    trainPlayerImage->sprite = pictureOf(discipline);
    cards->refresh(traineesFor(discipline));
    hintText->show(cards->items().empty());
  }

  void showChosen(const Value& pcid) {
    const bool isChosen = !pcid.isAbsent(), knowsAll = isChosen && isAtMaximum(CardModel::owned(pcid));
    train->acceptTouches(isChosen);
    sweep->acceptTouches(isChosen);
    trainText->show(isChosen);
    sweepText->show(isChosen);
    opens->show(isChosen);
    trainPlayerImage->show(!isChosen);
    trainPlayerFrame->show(isChosen);
    maxSkillHint->show(knowsAll);
    goldText->show(isChosen && !knowsAll);
    grayText->show(!goldText->isShown());
    if (isChosen) trainPlayerFrame->initView(pcid);
  }
};

struct TraineesCtrl : CtrlOf<TraineesView> {
  TraineesCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  const Discipline& discipline() const { return findDiscipline(Trainees.read(args)); }

  void init() override {
    view->cards->onSelectionChange = [this](const Value& pcid) { view->showChosen(pcid); };
    view->train->onClick([this] { start(); });
    view->sweep->onClick([this] { run(skipDrill()); });
  }
  void refresh() override { view->initView(discipline()); }
  void onEnterScene() override {
    whileShown.on(PlayerCardsMapModel_ResetCardModel, [this] {
      view->cards->refillAll();
      view->showChosen(view->cards->selectedItem());
    });
  }

  // Tells the player why the training can't start, unless no quiz is left: the training base has already shown that.
  bool requireStartable() const {
    const Kind kind = discipline().kind;
    if (isAtMaximum(CardModel::owned(view->cards->selectedItem())))
      showToast("skillMaxTip");
    else if (attempts().attemptsLeft(kind) > 0)
      return true;
    else if (kind != Quiz)
      showToast("training_tips1");
    return false;
  }

  void start() {
    if (!requireStartable()) return;
    const Value pcid = view->cards->selectedItem();
    const Kind kind = discipline().kind;
    view->closeDialog();
    if (kind == Quiz)
      go(BrainQuiz, pcid);
    else
      go(TrainingDrill, pcid, kind);
  }

  Task<> skipDrill() {
    if (!isUnlocked("littleGameSweep")) {
      showAlertPop("tips", trans("sweep_tip", tables()["LevelLimit"]["littleGameSweep"]["playerLevel"]));
      co_return;
    }
    if (!requireStartable()) co_return;
    const Reply reply = co_await littleGameSweep(discipline().gameID, view->cards->selectedItem());
    if (reply.success) go(Outcome, reply.val);
  }
};
SCREEN(Trainees, TraineesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/PlayerChoose.prefab");

LABELS({"PlayerChoose", "select a player"}, {"PlayerChoose/scroll", "players"},
       {"PlayerChoose/sweep", "skip"}, {"sweep/opens", "(#)"}, {"PlayerChoose/train", "play"},
       {"trainPlayerFrame", hiddenLabel});  // marked in the list, so that the buttons don't move

ROLES({"PlayerChoose/train", mainActionRole}, {"PlayerChoose/scroll", optionsRole});

ICON_LABELS({"PlayerChoose/border", ""},
            {"PlayerChoose/hintText",
             "None of your players can train here now. Advance a player twice first."},
            {"maxSkillHint", ""}, {"maxPointSign", "(fully trained)"}, {"PlayerChoose/grayText", ""},
            {"PlayerChoose/goldText", ""}, {"PlayerChoose/checkMark", "(chosen)"});

}  // namespace
}  // namespace club::training
