// A card's level, attributes, equipment and skills
#include "features/cardDetail/EquipmentAndSkills.h"
#include "features/cardDetail/Look.h"
#include "features/cardDetail/Parts.h"
#include "game/card/Abilities.h"
#include "game/card/CardMedals.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"

namespace club::cardDetail {
namespace {

struct BasePageView : View {
  Ui<SkinImage> bottom{this, "bottom", "Border"}, bottomTitle{this, "bottomTitle", "Titlebar"},
      bottomTitleBar1{this, "bottomTitleBar1", "Titlebar_Progress"},
      bottomTitleBar2{this, "bottomTitleBar2", "Titlebar_Progress"}, infoArea{this, "infoArea", "Info_Area"};
  Ui<Text> level{this, "level"}, limit{this, "limit"};
  Ui<Image> levelProgress{this, "levelProgress"};
  Ui<VmButton> btnLevelUp{this, "btnLevelUp"};
  Ui<TerminalLabel> cannotLevelUp{btnLevelUp, "(locked)"};
  Ui<Text> medalNeeds{this, "medalNeeds"};
  Ui<Abilities> abilities{this, "abilities"};
  Ui<EquipmentAndSkills> equipmentAndSkills{this, "advanceView"};
};

struct BasePageCtrl : CtrlOf<BasePageView> {
  void refresh() override {
    const auto [id, squad] = BasePage.read(args);
    const CardModel card = findCard(id, squad);
    if (!card.exists()) return;
    view->level->set(card.getLevel());
    view->limit->set("/" + std::to_string(card.getLevelLimit()));
    view->levelProgress->fill = levelProgress(card.getExp(), card.getLevel());
    view->btnLevelUp->onClick([card] { go(LevelUp, card.getPcid()); });
    view->btnLevelUp->acceptTouches(card.isOperable());
    view->cannotLevelUp->show(!card.canLevelUp() || !hasExpItems());
    view->medalNeeds->set(card.isOperable() ? missingMedalRequirements(card) : "");
    view->abilities->initView(pentagonCorners(card));
    view->equipmentAndSkills->initView(card, args);
  }
};
SCREEN(BasePage, BasePageCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/BasePage.prefab");

LABELS({"BasePage", ""}, {"BasePage/limit", "#"});
ROLES({"BasePage/limit", suffixRole}, {"BasePage/btnLevelUp", mainActionRole});

}  // namespace
}  // namespace club::cardDetail
