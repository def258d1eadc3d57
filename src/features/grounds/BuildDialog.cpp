// Shows a building or technology, and its next level. During construction, the player can pay to finish
// immediately.
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/grounds/Construction.h"
#include "features/grounds/Technology.h"
#include "game/Screens.h"
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "rules/Prices.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::grounds {
namespace {

using namespace CourtBuildType;

struct WorthText {
  std::string_view type;
  const char* textKey;
  bool isMoney = true;
};
constexpr WorthText worthTexts[] = {{ParkingBuild, "parking_effect", false},
                                    {AudienceBuild, "audience_effect", false},
                                    {LightingBuild, "light_effect"},
                                    {ScoreBoardBuild, "score_board_effect"},
                                    {StoreBuild, "store_effect"}};

bool isTechnology(const Value& type) { return isGrass(type.view()) || isWeather(type.view()); }

bool isInStadium(const Value& type) {
  return std::ranges::count(getChildBuildings(StadiumBuild), type.text()) > 0;
}

struct LevelView : View {
  Ui<Image> icon{this, "icon"};
  Ui<LevelText> level{this, "level"};
  Ui<Text> worth{this, "worth"};
  Ui<Node> gold{this, "gold"};
  Ui<EffectView> effect{this, "effect"};

  void initView(const Value& type, int lvl, const char* prefix) {
    icon->sprite = getBuildingIcon(type.view(), lvl);
    level->set(prefix, lvl);
    const auto* worthText = std::ranges::find(worthTexts, type.view(), &WorthText::type);
    const bool hasWorth = worthText != std::end(worthTexts);
    worth->show(hasWorth);
    gold->show(hasWorth && worthText->isMoney);
    if (hasWorth) worth->set(trans(worthText->textKey, getBuildingBenefit(type.view(), lvl)));
    effect->show(isTechnology(type));
    effect->initView(getEffect(type, lvl));
  }
};

struct Facility : VmButton {
  Ui<Text> title{this, "title"};
  Ui<LevelText> level{this, "level"};
  Ui<Node> building{this, "building"};

  void initView(const Value& type) {
    const CourtBuildModel grounds;
    title->set(getBuildingName(type));
    level->set("Lv.", grounds.getBuildingLevel(type));
    building->show(grounds.getConstructionTimeLeftFor(type) > 0);
    onClick([type] { go(ChildBuilding, type); });
  }
};

struct BuildView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> buildTitle{this, "buildTitle"}, levelUpEffect{this, "levelUpEffect"}, matchDesc{this, "matchDesc"};
  Ui<LevelView> current{this, "current"}, next{this, "next"};
  Ui<Node> upgradeSign{this, "upgradeSign"}, maxArea{this, "maxArea"};

  Ui<Text> levelUpCondition{this, "levelUpCondition"};
  Ui<TerminalLabel> notYet{this, "(not yet)"};
  Ui<Text> levelUpTime{this, "levelUpTime"};
  Ui<Node> levelUp{this, "levelUp"};
  Ui<Price> levelUpCost{levelUp, "levelUpCost", "m"};
  Ui<PricedButton> btnLevelUp{levelUp, "btnLevelUp", *levelUpCost};
  Ui<Text> levelUpText{btnLevelUp, "levelUpText"};

  Ui<Node> progressArea{this, "progressArea"};
  Ui<Text> coolingTime{progressArea, "coolingTime"};
  Ui<AskedPrice> cost{progressArea, "cost"};
  Ui<Image> progressBar{progressArea, "progressBar"};
  Ui<PricedButton> btnComplete{progressArea, "btnComplete", *cost};

  Ui<Node> facilities{this, "facilities"};
  Ui<VmButton> btnPlayer{this, "btnPlayer"};

  void initView(const Value& type);

 private:
  void showNext(const Value& type, int level);
  void showHighestLevel();
  void allowLevelUp(bool on);
};

void BuildView::initView(const Value& type) {
  const CourtBuildModel grounds;
  const int level = grounds.getBuildingLevel(type);
  const bool isHighestLevel = buildingRow(type, level + 1).isAbsent(),
             isUnderConstruction = grounds.getConstructionTimeLeftFor(type) > 0;
  buildTitle->set(grounds.getBuildingNameAndLevel(type));
  current->initView(type, level, "Lv.");
  levelUpEffect->set(trans("levelup_desc", getBuildingDescription(type)));
  levelUpEffect->show(!isTechnology(type));
  matchDesc->set(trans(isGrass(type.view()) ? "match_desc1" : "match_desc2"));
  matchDesc->show(isTechnology(type));

  if (isHighestLevel)
    showHighestLevel();
  else
    showNext(type, level + 1);
  next->show(!isHighestLevel);
  upgradeSign->show(!isHighestLevel);
  levelUpCost->show(!isHighestLevel);
  notYet->show(!isHighestLevel && !grounds.getLevelCondition(type, level + 1).isMet);
  maxArea->show(isHighestLevel);
  btnLevelUp->show(!isUnderConstruction);
  progressArea->show(isUnderConstruction);

  facilities->clearChildrenNow();
  if (type == StadiumBuild)
    for (const std::string& each : getChildBuildings(StadiumBuild))
      addPart<Facility>(*facilities, each)->initView(each);
  btnPlayer->show(type == ScoutBuild);
}

void BuildView::showNext(const Value& type, int level) {
  const Value row = buildingRow(type, level);
  next->initView(type, level, isTechnology(type) ? "Lv" : "Lv.");  // intended: no point for technologies
  levelUpCondition->set(trans("levelup_condition", row["conditionDesc"]));
  levelUpTime->set(trans("levelup_time", formatTimeWithUnits(row["time"].num() * secondsPerMinute)));
  levelUpCost->set(formatNumWithUnit(row["cost"]));
  allowLevelUp(true);
}

void BuildView::showHighestLevel() {
  levelUpCondition->set(trans("maxLevel"));
  levelUpTime->set(trans("maxTime"));
  allowLevelUp(false);
}

void BuildView::allowLevelUp(bool on) {
  btnLevelUp->acceptTouches(on);
  levelUpText->set(trans(on ? "levelUp" : "finished"));
  ButtonColorConfig::setGradientColor(*levelUpText, on);
}

struct BuildCtrl : CtrlOf<BuildView> {
  TaskHandle countdown;

  void init() override {
    view->btnLevelUp->onClick([this] { launch(upgrade(type())); });
    view->btnComplete->onClick([this] { run(finish()); });
    view->btnPlayer->onClick([] { go(Scouts); });
  }
  void refresh() override {
    view->initView(type());
    countdown = whileShown.run(showConstructionProgress());
  }
  void onEnterScene() override {
    whileShown.on(CourtBuildModel::Changed, [this] { refresh(); });
  }

  Value type() const { return Building.read(args); }

  Task<> showConstructionProgress() {
    if (const CourtBuildModel grounds; grounds.getConstructionTimeLeftFor(type()) > 0)
      co_await countDown(grounds.getConstructionEndTime(), [this](double secondsLeft) {
        view->coolingTime->set(formatTimeClock(secondsLeft, secondsPerHour));
        view->progressBar->fill = CourtBuildModel().getConstructionProgress();
        view->cost->setCount(Prices::constructionSkipPrice(secondsLeft));
      });
  }

  // Does nothing if construction ends before the player confirms.
  Task<> finish() {
    const Value building = type();
    const double price =
        Prices::constructionSkipPrice(CourtBuildModel().getConstructionTimeLeftFor(building));
    if (!co_await requireBalance(price)) co_return;
    if (!co_await askToConfirm("tips", trans("complete_desc", price))) co_return;
    if (CourtBuildModel().getConstructionTimeLeftFor(building) == 0) co_return;
    if (!isInStadium(building)) close();  // the dialog of a stadium part stays open and shows the new level
    launch(finishUpgradeImmediately(building));
  }
};
SCREEN(Building, BuildCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/BuildingLevelUp.prefab");
REGISTER_MODULE(BuildCtrl, Stadium.path);

struct ChildBuildingCtrl : BuildCtrl {
  ChildBuildingCtrl() { dialogStatus.hidesDialogBelow = true; }
};
REGISTER_MODULE(ChildBuildingCtrl, ChildBuilding.path);

LABELS({"current/level", "now level #"}, {"next/level", "next level #"}, {"BuildingLevelUp/current", "now"},
       {"BuildingLevelUp/next", "next"}, {"progressArea", "under construction"}, {"coolingTime", "ready in"},
       {"BuildingLevelUp/levelUp", ""}, {"levelUp/btnLevelUp", ""}, {"btnComplete", "finish now"},
       {"btnPlayer", "players at each level"}, {"BuildingLevelUp", "building"});

ROLES({"levelUp/btnLevelUp", mainActionRole}, {"BuildingLevelUp/current", rowRole},
      {"BuildingLevelUp/next", rowRole});

ICON_LABELS({"BuildingLevelUp/upgradeSign", ""}, {"maxArea", "This is the highest level."},
            {"BuildingLevelUp/building", "(under construction)"}, {"BuildingLevelUp/gold", ""});

}  // namespace
}  // namespace club::grounds
