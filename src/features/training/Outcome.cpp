// The result of a drill or quiz, with the skills that have improved
#include "core/Tables.h"
#include "features/training/Training.h"
#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ScreenReady.h"
#include "tessel/Sounds.h"
#include "tessel/control/LevelText.h"

namespace club::training {
namespace {

constexpr double boxHeightForOne = 220, boxHeightForTwo = 320;
constexpr double boardYForTwo = 40;
constexpr double lastTapsDuration = 0.5;  // seconds

struct SkillGain : View {
  Ui<Text> name{this, "name"};
  Ui<LevelText> beforeLevel{this, "beforeLevel"}, afterLevel{this, "afterLevel"};
  Ui<Image> icon{this, "icon"};

  void initView(const Value& gain) {
    const Value skill = tables()["Skills"][gain["sid"]];
    name->set(skill["skillName"]);
    icon->sprite = getSkillIcon(skill["picIndex"]);
    beforeLevel->set("Lv", gain["before"]);
    afterLevel->set("Lv", gain["after"]);
  }
};

struct OutcomeView : View {
  Ui<Node> fail{this, "fail"}, complete{this, "complete"}, perfect{this, "perfect"};
  Ui<Node> effectFail{this, "effectFail"}, effectComplete{this, "effectComplete"};
  Ui<CardName> nameTxt{this, "nameTxt"};
  Ui<PlayersCardItem> card{this, "card"};
  Ui<Node> boardAreaRect{this, "boardAreaRect"};
  Ui<Node> skillArea{boardAreaRect, "skillArea"};
  Ui<SkillGain> skill1{skillArea, "skill1"};
  Ui<SkillGain> skill2{skillArea, "skill2"};
  Ui<BackButton> clickArea{this, "clickArea"};

  void initView(const Value& outcome) {
    const std::string grade = outcome["score"].text();
    const CardModel model = CardModel::owned(outcome["cardInfo"]["pcid"]);
    card->showName(false);
    card->initView(model);
    nameTxt->set(model.getName());
    fail->show(grade == "fail");
    complete->show(grade == "success");
    perfect->show(grade == "bigSuccess");
    effectFail->show(grade == "fail");
    effectComplete->show(grade != "fail");
    skillArea->show(grade != "fail");
    showGains(outcome["reward"]);
  }

  void showGains(const Value& gains) {
    const bool hasTwo = gains.size() == 2;
    skill1->show(gains.size() > 0);
    skill2->show(hasTwo);
    if (gains.size() > 0) skill1->initView(gains[0]);
    if (hasTwo) skill2->initView(gains[1]);
    skillArea->size.y = hasTwo ? boxHeightForTwo : boxHeightForOne;
    boardAreaRect->position.y = hasTwo ? boardYForTwo : 0;
  }
};

struct OutcomeCtrl : CtrlOf<OutcomeView> {
  void refresh() override {
    UISoundManager::play("Training/trainingEnd", 1);
    view->initView(Outcome.read(args));
    whileShown.run(waitForLastTaps());
  }

  // The player may still be tapping after a drill.
  Task<> waitForLastTaps() {
    const ClickLock lock{this};
    co_await seconds(lastTapsDuration, Clock::Real);
  }
};
SCREEN(Outcome, OutcomeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/TrainingResult.prefab");

LABELS({"beforeLevel", "was level #"}, {"afterLevel", "now level #"}, {"TrainingResult", "result"});

ICON_LABELS({"TrainingResult/fail", "No luck this time."}, {"TrainingResult/complete", "Well done."},
            {"TrainingResult/perfect", "Brilliant!"}, {"effectFail", ""}, {"effectComplete", ""});

}  // namespace
}  // namespace club::training
