// Two dialogs: one shows what a card's upgrade changed, and the other explains how to upgrade a card.
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/EquipmentAndSkills.h"
#include "game/AssetFinder.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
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
  Ui<TerminalLabel> points{this, "He keeps the attribute points from his equipment."};
  Ui<BackButton> btnConfirm{this, "btnConfirm"};

  void initView(const CardModel& card) {
    const int upgrades = card.getUpgrade(), ascensions = card.getAscensions();
    const Value previousRow = tables().row("Upgrade", upgrades - 1), row = tables().row("Upgrade", upgrades);
    oldLevel->set(row["cardMaxLvl"].toint());  // the limit before this upgrade
    newLevel->set(card.getLevelLimit());
    for (Text* limit : {&*oldLevel, &*newLevel}) limit->show(oldLevel->text() != newLevel->text());
    const int maxSkillLevel = card.getMaxSkillLevel(ascensions);
    newSkill->set(maxSkillLevel);
    oldSkill->set(maxSkillLevel - row["skillMaxLvl"].toint() + previousRow["skillMaxLvl"].toint());
    showSkill(card, row["skillUnlock"] == previousRow["skillUnlock"] ? -1 : row["skillUnlock"].toint() - 1);
    showFunction(card);
  }
  void showSkill(const CardModel& card, int index) {
    const std::vector<SkillItemModel> skills = skillsOf(card);
    const bool hasNewSkill = index >= 0 && index < std::ssize(skills);
    skillTitle->show(hasNewSkill);
    ballTitle->show(!hasNewSkill);
    const Value icon = hasNewSkill ? skills[index].getIconIndex() : Value("Skill_Default");
    skillIcon->sprite = getSkillIcon(icon);
    skillName->set(hasNewSkill ? skills[index].getName() : "");
  }
  void showFunction(const CardModel& card) {
    const bool canTrain = card.isTrainable() && card.getUpgrade() == upgradesNeededForAttributeTraining;
    const bool canAscend =
        card.getMaxAscensions() > 0 && card.getUpgrade() == upgradesNeededForFirstAscension;
    functionOpen->show(canTrain || canAscend);
    functionOpen->set(trans(canTrain ? "train_open" : "ascend_open"));
  }
};
REGISTER_VIEW(UpgradedView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/UpgradePopBoard.prefab");

struct MissingView : DialogView {
  Ui<Node> equipHoles{this, "equipHoles"}, skillHoles{this, "skillHoles"}, lineHoles{this, "lineHoles"};
  Parts<Node> equips = addParts<Node>(*equipHoles, "s", maxSlots),
              skills = addParts<Node>(*skillHoles, "s", maxSlots);
  Parts<ConnectorLine> lines = addParts<ConnectorLine>(*lineHoles, "s", maxSlots);
  Ui<Text> tip{this, "tipText"};
  Ui<BackButton> btnClose{this, "btnClose"};

  void initView(const CardModel& card) {
    const SkillProgress progress(card);
    // Without a skill to unlock, all lines lead past the last slot.
    const int unlocking = progress.isFullyUnlocked ? maxSlots + 1 : progress.nextSkillToUnlock;
    for (int index = 1; index <= maxSlots; ++index) {
      const auto i = static_cast<size_t>(index - 1);
      const bool hasSlot = i < card.getEquips().size();
      equips[i]->show(hasSlot);
      skills[i]->show(index == unlocking);
      lines[i]->show(hasSlot);
      lines[i]->initView(index, unlocking);
    }
    tip->set(trans("tip_upgrade1"));
  }
};
REGISTER_VIEW(MissingView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Prefabs/TipUpgrade.prefab");

}  // namespace

void showUpgradeResult(const CardModel& card) { dialogs().showDialog<UpgradedView>()->initView(card); }

void explainHowToUpgrade(const CardModel& card) {
  dialogs()
      .showDialog<MissingView>({.mode = DialogMode::Overlay, .closesOnOutsideTouch = false})
      ->initView(card);
}

LABELS({"oldLevelLimit", "old level limit"}, {"newLevelLimit", "new level limit"},
       {"oldSkillLimit", "old skill limit"}, {"newSkillLimit", "new skill limit"},
       {"UpgradePopBoard/skillName", "new skill: #"}, {"TipUpgrade", "how to advance"},
       {"UpgradePopBoard", "player advanced"});

}  // namespace club::cardDetail
