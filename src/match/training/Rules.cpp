#include "match/training/Rules.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/training/Training.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"

namespace club::training {
namespace {

constexpr struct RulesText {
  Kind kind;
  const char *board, *title, *condition;  // message keys
} texts[] = {
    {Shooting, "training_shoot_board", "training_shoot_title", "training_shoot_condition"},
    {Dribbling, "training_dribble_board", "training_dribble_title", "training_dribble_condition"},
    {Stealing, "training_defend_board", "training_defend_title", "training_defend_condition"},
    {Saving, "training_gk_board", "training_gk_title", "training_gk_condition"},
};

struct RulesView : View {
  Ui<Image> bgPlayer{this, "bgPlayer"};
  Ui<Text> boardTitle{this, "boardTitle"}, title{this, "title"};
  Ui<Text> smallSuccess{this, "smallSuccess"}, bigSuccess{this, "bigSuccess"};

  void initView(const Discipline& drill) {
    const RulesText& text = *std::ranges::find(texts, drill.kind, &RulesText::kind);
    const Value grades = tables()["LittleGame"][drill.gameID];
    // The table `LittleGame` has times in tenths of a second.
    const auto condition = [&](const char* grade) {
      return trans(text.condition, grades[grade].num() / (drill.isScoredByTime ? 10 : 1));
    };
    bgPlayer->sprite = pictureOf(drill);
    boardTitle->set(trans(text.board));
    title->set(trans(text.title));
    smallSuccess->set(condition("success"));
    bigSuccess->set(condition("bigSuccess"));
  }
};

struct RulesCtrl : CtrlOf<RulesView> {
  void refresh() override { view->initView(findDiscipline(DrillRules.read(args))); }
};
SCREEN(DrillRules, RulesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Training/TrainingRules.prefab");

LABELS({"TrainingRules", "rules"}, {"smallSuccess", "good result: #"}, {"bigSuccess", "brilliant result: #"});

}  // namespace
}  // namespace club::training
