// Two dialogs: the new limits of an upgraded card, and the equipment that a card needs before an upgrade
#include "core/GameRules.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/Advance.h"
#include "game/AssetFinder.h"
#include "host/Labels.h"
#include "tessel/Dialogs.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

struct UpgradedView : DialogView {
  Ui<Text> oldLevel{this, "oldLevelLimit"}, newLevel{this, "newLevelLimit"}, oldSkill{this, "oldSkillLimit"},
      newSkill{this, "newSkillLimit"};
  Ui<Image> skillIcon{this, "skillIcon"};
  Ui<Node> skillTitle{this, "skillTitle"}, ballTitle{this, "ballTitle"};
  Ui<Text> skillName{this, "skillName"}, functionOpen{this, "functionOpen"};
  Ui<BackButton> btnConfirm{this, "btnConfirm"};

  void initView(const CardModel& card) {
    const int upgrades = card.getUpgrade(), ascends = card.getAscend();
    const Value before = tables().row("Upgrade", upgrades - 1), now = tables().row("Upgrade", upgrades);
    // A row of `Upgrade` has the level limit from before the upgrade, but the skill limit from after it.
    oldLevel->set(now["cardMaxLvl"].toint());
    newLevel->set(card.getLevelLimit());
    const int most = card.getMaxSkillLevel(ascends);
    newSkill->set(most);
    oldSkill->set(most - now["skillMaxLvl"].toint() + before["skillMaxLvl"].toint());
    showSkill(card, now["skillUnlock"] == before["skillUnlock"] ? -1 : now["skillUnlock"].toint() - 1);
    showFunction(card);
  }
  void showSkill(const CardModel& card, int index) {
    const std::vector<SkillItemModel> skills = skillsOf(card);
    const bool opens = index >= 0 && index < std::ssize(skills);
    skillTitle->show(opens);
    ballTitle->show(!opens);
    const Value icon = opens ? skills[index].getIconIndex() : Value("Skill_Default");
    skillIcon->sprite = getSkillIcon(icon);
    skillName->set(opens ? skills[index].getName() : "");
  }
  void showFunction(const CardModel& card) {
    const bool trains = card.isCanTrain() && card.getUpgrade() == upgradesNeededForAttributeTraining;
    const bool ascends = card.getMaxAscendNum() > 0 && card.getUpgrade() == upgradesNeededForFirstAscension;
    functionOpen->show(trains || ascends);
    functionOpen->set(trans(trains ? "train_open" : "ascend_open"));
  }
};
REGISTER_VIEW(UpgradedView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/UpgradePopBoard.prefab");

struct MissingView : DialogView {
  static constexpr int places = 6;
  Ui<Node> equipHoles{this, "equipHoles"}, skillHoles{this, "skillHoles"}, lineHoles{this, "lineHoles"};
  Parts<Node> equips = addParts<Node>(*equipHoles, "s", places),
              skills = addParts<Node>(*skillHoles, "s", places);
  Parts<ConnectorLine> lines = addParts<ConnectorLine>(*lineHoles, "s", places);
  Ui<Text> tip{this, "tipText"};
  Ui<BackButton> btnClose{this, "btnClose"};

  void initView(const CardModel& card) {
    const SkillProgress row(card);
    for (int index = 1; index <= places; ++index) {
      const auto i = static_cast<size_t>(index - 1);
      const bool hasSlot = i < card.getEquips().size();
      equips[i]->show(hasSlot);
      skills[i]->show(!row.isFullyUnlocked && index == row.nextSkillToUnlock);
      lines[i]->show(hasSlot);
      lines[i]->initView(index, row.isFullyUnlocked ? places + 1 : row.nextSkillToUnlock);
    }
    tip->set(trans("tip_upgrade1"));
  }
};
REGISTER_VIEW(MissingView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Prefabs/TipUpgrade.prefab");

}  // namespace

void showUpgradeResult(const CardModel& card) { dialogs().showDialog<UpgradedView>()->initView(card); }

// `Overlay` doesn't blur the card behind the dialog.
void showMissingEquipment(const CardModel& card) {
  dialogs().showDialog<MissingView>({.mode = DialogMode::Overlay, .touchClose = false})->initView(card);
}

LABELS({"oldLevelLimit", "old level limit"}, {"newLevelLimit", "new level limit"},
       {"oldSkillLimit", "old skill limit"}, {"newSkillLimit", "new skill limit"},
       {"UpgradePopBoard/skillName", "new skill: #"}, {"TipUpgrade", "how to advance"},
       {"UpgradePopBoard", "player advanced"});

}  // namespace club::cardDetail
