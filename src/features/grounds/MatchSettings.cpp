#include "features/grounds/MatchSettings.h"

#include "core/Lang.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/dialog/DialogView.h"

namespace club::grounds {
namespace {

constexpr Endpoint setMatchWeatherTech{"build/setMatchWeatherTech", "matchType", "type"};
constexpr Endpoint setMatchGrassTech{"build/setMatchGrassTech", "matchType", "type"};

using namespace CourtBuildType;

constexpr const char *grassGroup = "grass", *weatherGroup = "weather";

constexpr Dialog<void(std::string kind, std::string group)> TechnologyChoice{
    "ui/controllers/court/technologyHall/SettingDisplayCtrl"};

constexpr ListLayout choiceCells = {.view = {900, 560}, .cell = {900, 180}};

}  // namespace

void SettingBar::initView(const Value& kind) {
  const CourtBuildModel grounds;
  const auto show = [&](TechnologyView& technology, VmButton& button, const char* group) {
    const Value type = grounds.getGrassOrWeather(kind, group)["type"];
    technology.initView(type, grounds.getBuildingLevel(type));
    button.onClick([kind, group] { go(TechnologyChoice, kind.text(), group); });
  };
  title->set(trans(kind.text() + "_matches"));
  show(*grass, *btnGrass, grassGroup);
  show(*weather, *btnWeather, weatherGroup);
}

namespace {

// ---- Settings for one kind of match ----

constexpr Dialog<void(Value kind)> CourtDisplay{"ui/controllers/court/technologyHall/CourtDisplayCtrl"};

struct CourtDisplayView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<MatchSettingList> settings{this, "settings"};
};

struct CourtDisplayCtrl : CtrlOf<CourtDisplayView> {
  void refresh() override { view->settings->replace(Value::list({CourtDisplay.read(args)})); }
};
SCREEN(CourtDisplay, CourtDisplayCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/CourtDisplay.prefab");

Task<> openSettings(std::string kind) {
  if (co_await ensureGroundsLoaded()) go(CourtDisplay, kind);
}
ROUTE(MatchSettings, openSettings);

// ---- Selecting a grass or a weather ----

struct ChoiceBar : View {
  Ui<TechnologyView> technology{this, "technology"};
  Ui<Text> matchDesc{this, "matchDesc"};
  Ui<Node> use{this, "use"};
  Ui<VmButton> btnUse{this, "btnUse"};
  Ui<Node> lock{this, "lock"};
  Ui<Text> lockText{lock, "lockText"};
};

struct ChoiceView : DialogView {
  Ui<Text> title{this, "title"};
  Ui<TerminalOnlyText> effect{this, "effect"};
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<ChoiceBar>> choices{this, "choices", choiceCells};
};

struct ChoiceCtrl : CtrlOf<ChoiceView> {
  ChoiceCtrl() { dialogStatus.hidesDialogBelow = true; }

  void init() override {
    view->choices->fill = [this](ChoiceBar& bar, const Value& type) { fill(bar, type); };
  }

  void refresh() override {
    const auto [kind, group] = TechnologyChoice.read(args);
    view->title->set(trans(kind + "_" + group));
    view->effect->set(effectText(group));
    view->choices->refresh(technologiesOf(group));
  }
  void onEnterScene() override {
    whileShown.on(CourtBuildModel::Changed, [this] { view->choices->refillAll(); });
  }

  static std::string effectText(const std::string& group) {
    return trans(group == grassGroup ? "match_desc1" : "match_desc2");
  }
  static Value technologiesOf(const std::string& group) {
    const Value all = Value::list({group == grassGroup ? GrassBuild : SunShineBuild});
    for (const std::string& type : getChildBuildings(TechnologyHallBuild))
      if (isGrass(type) == (group == grassGroup)) all.push(type);
    return all;
  }

  void fill(ChoiceBar& bar, const Value& type) {
    const auto [kind, group] = TechnologyChoice.read(args);
    const CourtBuildModel grounds;
    const auto unlockCondition = grounds.getUnlockCondition(type);
    const bool isOpen = isDefaultGrassOrWeather(type) || unlockCondition.isMet,
               isUsed = grounds.getGrassOrWeather(kind, group)["type"] == type;
    const int level = grounds.getBuildingLevel(type);
    bar.technology->initView(type, level);
    bar.matchDesc->set(effectText(group));
    bar.matchDesc->show(!isDefaultGrassOrWeather(type));
    bar.use->show(isOpen && isUsed);
    bar.btnUse->show(isOpen && !isUsed);
    bar.btnUse->onClick([this, type] { run(use(type)); });
    bar.lock->show(!isOpen);
    bar.lockText->set(trans("league_unlock", unlockCondition.requiredLevel));
  }

  Task<> use(Value type) {
    const auto [kind, group] = TechnologyChoice.read(args);
    const auto& request = group == grassGroup ? setMatchGrassTech : setMatchWeatherTech;
    if (!(co_await request(kind, type)).success) co_return;
    CourtBuildModel().setGrassOrWeather(kind, group, type);
    close();
  }
};
SCREEN(TechnologyChoice, ChoiceCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/SettingDisplay.prefab");

ICON_LABELS({"choices/use", "(chosen)"});

LABELS({"CourtDisplay", "pitch and weather"}, {"SettingDisplay", "options"},
       {"SettingDisplay/matchDesc", hiddenLabel});

}  // namespace
}  // namespace club::grounds
