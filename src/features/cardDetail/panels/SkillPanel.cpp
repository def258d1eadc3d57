// A panel with a card's skills. Touching a skill opens its details.
#include "core/Lang.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/AssetFinder.h"
#include "game/Dimmed.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardCare.h"
#include "game/card/CardPartners.h"
#include "game/card/SkillItemModel.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

struct SkillItem : VmButton {
  Ui<Image> icon{this, "icon"};
  Ui<Text> name{this, "name"}, lockTip{this, "lockTip"};
  Ui<Node> levelBg{this, "levelBg"}, levelUpSign{this, "levelUpSign"}, notActive{this, "notActive"};
  Ui<LevelText> level{levelBg, "level"};

  void initView(const SkillItemModel& skill, bool canLevelUp, bool lacksPartner) {
    const bool isOpen = skill.isOpen();
    name->set(skill.getName());
    icon->sprite = getSkillIcon(skill.getIconIndex());
    icon->color = isOpen ? Color{} : dimmed;
    levelBg->show(isOpen);
    level->set("Lv.", skill.getLevel());
    lockTip->show(!isOpen);
    lockTip->set(trans("need_upgrade_open", skill.slot));
    levelUpSign->show(canLevelUp);
    notActive->show(isOpen && lacksPartner);
    if (isOpen && lacksPartner) run(pulse());
  }
  Task<> pulse() {
    for (double to = 0.5;; to = 1.5 - to)
      co_await tween(*notActive, 1, Ease::Linear).to(notActive->alpha, to);
  }
};

struct SkillPanelView : View {
  Ui<Text> skillPoint{this, "skillPoint"};
  Parts<Node> layouts = addParts<Node>(*this, "layout", maxSlots);  // one for each number of skills
};

struct SkillPanelCtrl : CtrlOf<SkillPanelView> {
  void refresh() override {
    const auto [id, squad] = SkillPanel.read(args);
    const CardModel card = findCard(id, squad);
    if (!card.exists()) return;
    const std::vector<SkillItemModel> skills = skillsOf(card);
    view->skillPoint->set(card.getSkillPoint());
    for (size_t i = 0; i < view->layouts.size(); ++i) view->layouts[i]->show(i + 1 == skills.size());
    if (skills.empty() || skills.size() > view->layouts.size()) return;
    refill<SkillItem>(
        *view->layouts[skills.size() - 1], skills,
        [&, cardId = id, cardSquad = squad](SkillItem& item, const SkillItemModel& skill, size_t index) {
          item.initView(skill, card.isOperable() && canSkillLevelUp(card, index),
                        skill.isPartnerSkill() && !isPartnerSkillActive(card, skill.row));
          item.onClick([=] { go(SkillDetail, cardId, static_cast<int>(index), cardSquad); });
        });
  }
  void onEnterScene() override {
    whileShown.on(PlayerCardsMapModel_ResetCardSkillData, [this] { refresh(); });
  }
};
SCREEN(SkillPanel, SkillPanelCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/SkillGroupJp.prefab");

LABELS({"PlayerSkillCtrl", "skills"});

ICON_LABELS({"levelUpSign", "(upgrade available)"});

}  // namespace
}  // namespace club::cardDetail
