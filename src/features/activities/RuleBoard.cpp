#include "features/activities/RuleBoard.h"

#include "core/Lang.h"
#include "host/Labels.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::activities {
namespace {

constexpr const char* prefab =
    "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossRuleBoard.prefab";

struct RuleBoard : RulesDialog {
  Ui<Text> title{this, "title"};
  RuleBoard() { title->set(trans("instruction")); }
};
REGISTER_VIEW(RuleBoard, "", prefab);

LABELS({"WorldBossRuleBoard", "#"}, {"WorldBossRuleBoard/title", hiddenLabel});

}  // namespace

void showRules(const std::string& textKey) { club::showRules(prefab, trans(textKey)); }

}  // namespace club::activities
