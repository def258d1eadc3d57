// A panel with a card's profile, attributes and progress
#include <algorithm>

#include "core/Format.h"
#include "features/cardDetail/Positions.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/card/Abilities.h"
#include "game/card/CardCare.h"
#include "game/card/CardFace.h"
#include "game/card/CardStrength.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

struct StepBar : View {
  Ui<Image> bar{this, "bar"};
  Ui<Node> top{this, "top"}, lines{this, "lines"};
  void initView(int value, int maximum) {
    bar->fill = maximum > 0 ? static_cast<double>(value) / maximum : 0;
    top->show(maximum > 0 && value >= maximum);
    refill<Node>(*lines, std::vector<int>(static_cast<size_t>(std::max(maximum - 1, 0))),
                 [&](Node& line, int, size_t index) {
                   line.position.x = static_cast<double>(index + 1) / maximum * size.x;
                 });
  }
};

struct InfoPanelView : View {
  Ui<PlayersCardItem> card{this, "card"};
  Ui<CardName> name{this, "name"};
  Ui<Text> power{this, "power"}, value{this, "value"}, nation{this, "nation"}, height{this, "height"},
      birthday{this, "birthday"}, level{this, "level"};
  Ui<Positions> positions{this, "positions"};
  Ui<Node> briefPositions{this, "briefPositions"};
  Ui<Abilities> abilities{this, "abilities"};
  Ui<Image> levelBar{this, "levelBar"};
  Ui<StepBar> upgrades{this, "upgradeBar"}, ascensions{this, "ascendBar"}, skills{this, "skillBar"};
  Ui<Node> upgradeSign{this, "upgradeSign"}, skillSign{this, "skillSign"};

  InfoPanelView() { abilities->isColoredByHighestValue = true; }
};

struct InfoPanelCtrl : CtrlOf<InfoPanelView> {
  void refresh() override {
    const auto [id, squad] = InfoPanel.read(args);
    const CardModel card = findCard(id, squad);
    if (!card.exists()) return;
    view->card->initView(card);
    view->name->set(card.getName());
    view->power->set(getPower(card));
    view->value->set("€ " + formatNumWithUnit(getValue(card)));
    view->nation->set(card.getNationName());
    view->height->set(card.getHeight().text() + "cm");
    view->birthday->set(card.getBirthday());
    view->positions->initView(card.getPosition().items());
    refill<Text>(*view->briefPositions, card.getBriefPosition(),
                 [](Text& position, const std::string& code) { position.set(code); });
    showAbilities(card);
    view->level->set(std::to_string(card.getLevel()) + "/" + std::to_string(card.getLevelLimit()));
    view->levelBar->fill = static_cast<double>(card.getLevel()) / std::max(card.getLevelLimit(), 1);
    view->upgrades->initView(card.getUpgrade(), card.getMaxUpgrades());
    view->ascensions->initView(card.getAscensions(), card.getMaxAscensions());
    view->skills->initView(card.getActivatedSkillAmount(), static_cast<int>(card.getSkills().size()));
    view->upgradeSign->show(hasUpgradeSign(card));
    view->skillSign->show(hasSkillSign(card));
  }
  void showAbilities(const CardModel& card) {
    const CardStrength strength(card);
    std::vector<Corner> corners;
    for (const std::string_view attribute : attributesInListOrder(card)) {
      const Ability ability = strength.getAbility(attribute);
      const double untrained = ability.main + ability.equip;
      corners.push_back({attribute, untrained, untrained, untrained});
    }
    const auto [id, squad] = InfoPanel.read(args);
    if (std::exchange(lastShownId_, id) == id)
      view->abilities->moveTo(corners);
    else
      view->abilities->initView(corners);
  }

 private:
  Value lastShownId_;
};
SCREEN(InfoPanel, InfoPanelCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/CardDetailBaseInfo.prefab");

LABELS({"briefPositions", "positions"}, {"CardDetailBaseInfo/value", "value"},
       {"CardDetailBaseInfoCtrl", "player"});

ICON_LABELS({"CardDetailBaseInfo/top", "(maximum)"}, {"CardDetailBaseInfo/upgradeSign", "(ready to advance)"},
            {"skillSign", "(skill upgrade available)"});

}  // namespace
}  // namespace club::cardDetail
