// The page for a card's rebirth, which improves the card and uses up a second copy of it
#include <string>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/cardDetail/Ascending.h"
#include "features/cardDetail/Look.h"
#include "game/card/Abilities.h"
#include "game/card/CardFace.h"
#include "game/card/CardStrength.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {
namespace {

constexpr const char *ascendClip = "AscendLevelUpAnimation", *signClip = "AscendSignOn";

struct AscendSign : View {
  Ui<Text> desc{this, "desc"};
  Ui<ClarifiedText> ascendText{this, "ascendText"};
  Ui<Node> shadow{this, "shadow"}, condition{this, "condition"}, complete{this, "complete"};
  Ui<Animator> animator{this, "animator", Clips{{signClip, 1}}};

  void initView(int step, const CardModel& card) {
    const int requiredUpgrades = upgradesNeededForAscension(step);
    const bool isOutOfReach = card.getUpgrade() < requiredUpgrades;
    show(step <= card.getMaxAscensions());
    ascendText->set(trans("ascend_need_upgrade", requiredUpgrades), "+" + std::to_string(requiredUpgrades));
    desc->set(trans("ascend_num", step));
    shadow->show(isOutOfReach);
    condition->show(isOutOfReach);
    complete->show(step <= card.getAscensions());
  }
};

struct AscendPageView : View {
  Ui<SkinImage> bottom1{this, "bottomAscend1", "Border1"}, bottom2{this, "bottomAscend2", "Border1"},
      bottom3{this, "bottomAscend3", "Border1"}, title{this, "bottomAscendTitle", "Titlebar"},
      title2{this, "bottomAscendTitle2", "Titlebar"};
  Ui<Text> price{this, "price"}, pricePlus{this, "pricePlus"}, power{this, "power"},
      powerPlus{this, "powerPlus"}, skillLimit{this, "skillLimit"}, skillLimitPlus{this, "skillLimitPlus"},
      cardName{this, "cardName"}, needed{this, "ascendNeedCondition"};
  Ui<Abilities> abilities{this, "abilities"};
  Ui<Node> signs{this, "signs"};
  Parts<AscendSign> ascendSigns = addParts<AscendSign>(*signs, "s", maxAscensions);
  Ui<Image> cardQuality{this, "ascendCardQuality"};
  Ui<Node> plusObj{this, "plusObj"};
  Ui<VmButton> btnChoose{plusObj, "btnPlus"}, btnAscend{this, "btnAscend"};
  Ui<Text> ascendText{btnAscend, "ascendText"};
  Ui<TerminalLabel> fullyReborn{btnAscend, "(fully reborn)"};
  Ui<PlayersCardItem> material{this, "playerCardParent"};
  Ui<Animator> effect{this, "ascendEffectAnimator", Clips{{ascendClip, 1.5}}};

  AscendPageView() {
    material->showName(false);
    for (int bar = 1; bar <= 4; ++bar)
      addPart<SkinImage>(*this, "bottomAscendTitleBar" + std::to_string(bar), "Titlebar_Progress");
  }

  void showCard(const CardModel& card) {
    effect->hide();
    const CardStrength strength(card);
    const bool isLast = card.getAscensions() >= card.getMaxAscensions();
    const double gain = isLast ? 0 : card.getAscendAttribute();
    const auto unlessLast = [isLast](const std::string& text) { return isLast ? "" : text; };
    for (size_t i = 0; i < ascendSigns.size(); ++i) ascendSigns[i]->initView(static_cast<int>(i) + 1, card);

    price->set(formatNumWithUnit(getValue(card)));
    pricePlus->set(unlessLast("+?"));
    power->set(strength.getPower());
    powerPlus->set(unlessLast("+" + Value(strength.getPowerByAttribute(attributeCount * gain)).text()));
    skillLimit->set(unlessLast(std::to_string(card.getMaxSkillLevel(card.getAscensions()))));
    skillLimitPlus->set(
        unlessLast("+" + std::to_string(card.getMaxSkillLevel(1) - card.getMaxSkillLevel(0))));
    cardName->set(unlessLast(card.getName()));
    showRequirement(card);
    fullyReborn->show(isLast);

    std::vector<Corner> corners = pentagonCorners(card);
    for (Corner& corner : corners) {
      corner.outer += gain;
      corner.plus = unlessLast("+" + Value(gain).text());
    }
    abilities->initView(corners);
    cardQuality->sprite = "Assets/MorvaneRes/Game/UI/Common/Card/Images/Ascend_Card" +
                          std::to_string(card.getCardQuality()) + ".png";
    plusObj->show(card.isOperable() && !isLast);
  }
  void showRequirement(const CardModel& card) {
    const int upgrades = requiredMaterialUpgrades(card);
    needed->show(upgrades >= 0);
    needed->set(upgrades > 0 ? trans("ascend_need_upgrade_desc", upgrades) : trans("upgrade_no_limit"));
  }
  void showMaterial(const CardModel* copy) {
    material->show(copy != nullptr);
    btnAscend->acceptTouches(copy != nullptr);
    ButtonColorConfig::setGradientColor(*ascendText, copy);
    if (!copy) return;
    material->initView(*copy);
    pricePlus->set("+" + formatNumWithUnit(getValue(*copy)));
  }
  void celebrate(const CardModel&, const CardModel& after) {
    const int ascensions = after.getAscensions();
    effect->show();
    effect->play(ascendClip);
    if (ascensions >= 1 && ascensions <= maxAscensions) ascendSigns[ascensions - 1]->animator->play(signClip);
  }
};

SCREEN(AscendPage, AscendingCtrl<AscendPageView>,
       "Assets/MorvaneRes/Game/UI/Scene/CardDetail/AscendPage.prefab");

LABELS({"AscendPage/price", hiddenLabel}, {"AscendPage/power", hiddenLabel},
       {"AscendPage/skillLimit", hiddenLabel}, {"AscendPage/pricePlus", "value #"},
       {"AscendPage/powerPlus", "power"}, {"AscendPage/skillLimitPlus", "skill limit"},
       {"AscendPage", "rebirth"}, {"AscendPage/signs", "rebirths"},
       {"signs/ascendText", "advancement needed"}, {"AscendPage/cardName", "uses up a second # card"},
       {"plusObj/btnPlus", "select the second card"}, {"ascendNeedCondition", ""});

ROLES({"AscendPage/btnAscend", irreversibleRole});

ICON_LABELS({"signs/complete", "(done)"}, {"signs/shadow", ""}, {"signs/condition", "(not yet)"});

}  // namespace
}  // namespace club::cardDetail
