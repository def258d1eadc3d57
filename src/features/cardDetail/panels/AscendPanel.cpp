// A panel for a card's rebirth, which uses up a second copy of the card
#include "core/Lang.h"
#include "features/cardDetail/Ascending.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/Abilities.h"
#include "game/card/CardFace.h"
#include "game/card/CardStrength.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::cardDetail {
namespace {

constexpr int maxQuality = 7;
constexpr Vec2 positionAfterLast{0, 60}, defaultPosition{0, 0};
constexpr double largeSign = 1.3;

std::string levelText(int level) { return "Lv." + std::to_string(level); }

// ---- Result ----

struct AbilityChange : View {
  Ui<Text> name{this, "name"}, before{this, "before"}, after{this, "after"};
};

struct AscendedView : AnimatedDialog {
  Ui<Text> title{this, "title"}, skillLine{this, "skillLine"};
  Parts<AbilityChange> rows = addParts<AbilityChange>(*this, "a", attributeCount);
  Ui<BackButton> btnConfirm{this, "btnConfirm"};

  AscendedView() : AnimatedDialog("AscendPopAnimationEnter", "AscendPopAnimationLeave") {}

  void initView(const CardModel& before, const CardModel& after) {
    const int ascensions = after.getAscensions();
    const int gainedLevels = after.getMaxSkillLevel(ascensions) - before.getMaxSkillLevel(ascensions - 1);
    title->set(trans("max_ascend_num", ascensions));
    skillLine->set(trans("skill_level_limit", " +" + std::to_string(gainedLevels)));
    const CardStrength strengthBefore(before), strengthAfter(after);
    const auto untrained = [](const Ability& ability) { return ability.main + ability.equip; };
    const Attributes attributes = attributesInListOrder(after);
    for (size_t i = 0; i < rows.size(); ++i) {
      rows[i]->name->set(trans(std::string(attributes[i])));
      rows[i]->before->set(untrained(strengthBefore.getAbility(attributes[i])));
      rows[i]->after->set(untrained(strengthAfter.getAbility(attributes[i])));
    }
  }
};
REGISTER_VIEW(AscendedView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/AscendPopBoard.prefab");

// ---- The panel ----

struct AscendPanelView : View {
  Ui<Node> rebornSign{this, "rebornSign"}, detailBoard{this, "detailBoard"};
  struct Quality {
    std::shared_ptr<Node> group;
    Parts<Node> marks;
  };
  std::vector<Quality> qualities;
  Ui<Text> name{this, "name"}, maxReborn{this, "maxRebornText"}, title{detailBoard, "rebornTitleText"},
      potentialPlus{detailBoard, "potentialPlus"}, skillBefore{detailBoard, "skillBefore"},
      skillAfter{detailBoard, "skillAfter"};
  Ui<Node> chooseArea{this, "chooseArea"};
  Ui<VmButton> btnChoose{chooseArea, "btnAdd"}, btnAscend{this, "btnReborn"};
  Ui<Node> plusSign{btnChoose, "plusSign"};
  Ui<Text> condition{chooseArea, "condition"}, limit{chooseArea, "limit"},
      rebornText{btnAscend, "rebornText"};
  Ui<PlayersCardItem> material{chooseArea, "material"};

  AscendPanelView() {
    for (int quality = 1; quality <= maxQuality; ++quality) {
      const auto group = addPart<Node>(*rebornSign, "o" + std::to_string(quality));
      qualities.push_back({group, addParts<Node>(*group, "r", maxAscensions)});
    }
  }

  void showCard(const CardModel& card) {
    show(card.isRebornOpen());
    const int ascensions = card.getAscensions();
    const bool isLast = ascensions >= card.getMaxAscensions();
    rebornSign->scale = isLast ? Vec2{largeSign, largeSign} : Vec2{1, 1};
    rebornSign->position = detailBoard->position = isLast ? positionAfterLast : defaultPosition;
    name->set(card.getName());
    maxReborn->set(isLast ? trans("reborn") + "MAX" : "");
    title->set(trans(isLast ? "reborn_title3" : "reborn_title2"));
    potentialPlus->set("+" + Value(card.getAscendAttribute() * (isLast ? ascensions : 1)).text());
    skillBefore->set(levelText(card.getMaxSkillLevel(ascensions)));
    skillAfter->set(levelText(card.getMaxSkillLevel(isLast ? ascensions : ascensions + 1)));
    for (int quality = 1; quality <= maxQuality; ++quality) {
      const Quality& sign = qualities[quality - 1];
      sign.group->show(quality == card.getCardQuality());
      for (int mark = 1; mark <= maxAscensions; ++mark) sign.marks[mark - 1]->show(mark <= ascensions);
    }
    chooseArea->show(!isLast);
    showRequirement(card, isLast);
  }
  void showRequirement(const CardModel& card, bool isLast) {
    const int requiredUpgrades = upgradesNeededForAscension(card.getAscensions() + 1),
              materialUpgrades = requiredMaterialUpgrades(card);
    const bool isReady = !isLast && card.getUpgrade() >= requiredUpgrades;
    condition->show(!isLast && !isReady);
    condition->set(trans("ascendCondition", requiredUpgrades));
    btnChoose->acceptTouches(isReady && card.isOperable());
    plusSign->show(isReady);
    btnAscend->show(isReady);
    limit->set(materialUpgrades > 0 ? trans("upgrade_prefix") + std::to_string(materialUpgrades)
                                    : trans("upgrade_no_limit"));
  }
  void showMaterial(const CardModel* copy) {
    material->show(copy != nullptr);
    if (copy) material->initView(*copy);
    btnAscend->acceptTouches(copy != nullptr);
    rebornText->color = copy ? readyTextColor : notReadyTextColor;
  }
  void celebrate(const CardModel& before, const CardModel& after) {
    dialogs().showDialog<AscendedView>({.closesOnOutsideTouch = false})->initView(before, after);
  }
};

struct AscendPanelCtrl : AscendingCtrl<AscendPanelView> {
  void onEnterScene() override {
    AscendingCtrl::onEnterScene();
    whileShown.on(PlayerCardsMapModel_ResetCardModel, [this] { refresh(); });
  }
};

SCREEN(AscendPanel, AscendPanelCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/RebornJp.prefab");

LABELS({"RebornCtrl", "rebirth"}, {"RebornJp/detailBoard", ""}, {"RebornJp/chooseArea", ""},
       {"potentialPlus", "potential more"});

ROLES({"RebornJp/btnReborn", irreversibleRole});

}  // namespace
}  // namespace club::cardDetail
