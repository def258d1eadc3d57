// Lets the player select and upgrade the grass and weather for matches.
#include "core/Lang.h"
#include "features/grounds/Construction.h"
#include "features/grounds/MatchSettings.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::grounds {
namespace {

constexpr const char *courtPage = "court", *grassPage = "grass", *weatherPage = "weather";

struct Tile : VmButton {
  Ui<Text> title{this, "title"};
  Ui<LevelText> level{this, "level"};
  Ui<Node> upgrading{this, "upgrading"}, lock{this, "lock"};
  Ui<Text> lockText{lock, "lockText"};

  void initView(const Value& type) {
    const CourtBuildModel grounds;
    const auto unlockCondition = grounds.getUnlockCondition(type);
    title->set(getBuildingName(type));
    level->set("Lv", grounds.getBuildingLevel(type));
    upgrading->show(grounds.getConstructionTimeLeftFor(type) > 0);
    lock->show(!unlockCondition.isMet);
    lockText->set(trans("league_unlock", unlockCondition.requiredLevel));
    acceptTouches(unlockCondition.isMet);
    onClick([type] { go(ChildBuilding, type); });
  }
};

struct HallView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names{courtPage, grassPage, weatherPage}};
  Ui<MatchSettingList> settings{this, "settings"};
  Ui<Node> technologies{this, "technologies"};

  void initView(const std::string& page) {
    menu->selectMenuItem(page);
    settings->show(page == courtPage);
    technologies->show(page != courtPage);
    if (page == courtPage)
      return settings->replace(
          std::vector<Value>(std::begin(adjustableMatchKinds), std::end(adjustableMatchKinds)));
    std::vector<std::string> types = getChildBuildings(CourtBuildType::TechnologyHallBuild);
    std::erase_if(types, [&](const std::string& type) { return isGrass(type) != (page == grassPage); });
    refill<Tile>(*technologies, types);
  }
};

struct HallCtrl : CtrlOf<HallView> {
  std::string page;

  void init() override {
    page = savedStateOr(courtPage).text();
    for (const char* each : {courtPage, grassPage, weatherPage})
      view->menu->bindMenuItem(each, [this, each] {
        page = each;
        refresh();
      });
  }
  void refresh() override { view->initView(page); }
  void onEnterScene() override {
    whileShown.on(CourtBuildModel::Changed, [this] { refresh(); });
  }
  Value stateToSave() override { return page; }
};
SCREEN(TechnologyHall, HallCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/TechnologyHall.prefab");

ICON_LABELS({"upgrading", "(under construction)"});

LABELS({"TechnologyHall", "pitch and weather"}, {"menu/court", "matches"});

}  // namespace
}  // namespace club::grounds
