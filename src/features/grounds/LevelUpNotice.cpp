// Announces the new level of a building or technology, and its effect.
#include "features/grounds/Construction.h"
#include "features/grounds/Technology.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/LevelText.h"
#include "tessel/dialog/DialogView.h"

namespace club::grounds {
namespace {

std::string descriptionOf(const Value& type, int level) {
  const std::string text = getBuildingDescription(type).text();
  const GrassOrWeatherPenalty effect = getEffect(type, level);
  if (effect.amount == 0) return text;
  const std::string amount = " <color=red>" + penaltyAmountText(effect) + "</color>";
  if (effect.skills.isAbsent()) return text + amount;
  const auto parts = split(text, "#");
  return parts[0] + " <color=#66bcf2>" + weakenedAbilityNames(effect) + "</color>" +
         (parts.size() > 1 ? parts[1] : "") + amount;
}

struct NoticeView : DialogView {
  Ui<Node> normal{this, "normal"}, max{this, "max"};
  Ui<Image> optionIcon{normal, "optionIcon"};
  Ui<TerminalOnlyText> name{normal, "name"};
  Ui<Text> optionDescText{normal, "optionDescText"};
  Ui<LevelText> lvl{normal, "lvl"};
  Ui<BackButton> comfirm{this, "comfirm"};
};

struct NoticeCtrl : CtrlOf<NoticeView> {
  NoticeCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void refresh() override {
    const auto [type, level] = LevelUpNotice.read(args);
    const bool exists = buildingRow(type, level).isRecord();
    view->normal->show(exists);
    view->max->show(!exists);
    view->optionIcon->sprite = getBuildingIcon(type.view(), level);
    view->name->set(getBuildingName(type));
    view->optionDescText->set(descriptionOf(type, level));
    view->lvl->set("Lv", level);
  }
};
SCREEN(LevelUpNotice, NoticeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/LevelNotice.prefab");

LABELS({"LevelNotice/normal", ""}, {"LevelNotice/name", ""}, {"LevelNotice", "level up"},
       {"LevelNotice/lvl", "now level #"});

}  // namespace
}  // namespace club::grounds
