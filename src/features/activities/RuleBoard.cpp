#include "features/activities/RuleBoard.h"

#include "core/Lang.h"
#include "host/Labels.h"
#include "tessel/Dialogs.h"
#include "tessel/dialog/DialogView.h"

namespace club::activities {
namespace {

// Unlike the prefabs of `RulesDialog`, this prefab has no fixed title.
struct RuleBoard : DialogView {
  Ui<Text> title{this, "title"}, rules{this, "rules"};
  Ui<BackButton> btnClose{this, "btnClose"};
};
REGISTER_VIEW(RuleBoard, "",
              "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossRuleBoard.prefab");

LABELS({"WorldBossRuleBoard", "rules"});

}  // namespace

void showRules(const std::string& textKey) {
  const auto board = dialogs().showDialog<RuleBoard>();
  board->title->set(trans("instruction"));
  board->rules->set(trans(textKey));
}

}  // namespace club::activities
