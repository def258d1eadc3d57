// Shows the grass and the weather of a match in the Talmira League.
#include "core/Lang.h"
#include "features/grounds/Technology.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::grounds {
namespace {

constexpr const char* matchKind = "Arena";

struct CourtPanel : View {
  Ui<Image> icon{this, "icon"};
  Ui<LevelText> level{this, "level"};
  Ui<Text> use{this, "use"};
  Ui<Text> effect{this, "description"}, amount{this, "amount"};
  Ui<TerminalOnlyText> reduction{this, "reduction"};
  Ui<Node> skillArea{this, "skillArea"};

  void initView(const Value& setting, const char* effectKey) {
    const Value type = setting["type"], lvl = setting["lvl"], name = getBuildingName(type);
    const GrassOrWeatherPenalty pitchEffect = getEffect(type, lvl.toint());
    const bool isActive = !isDefaultGrassOrWeather(type);
    icon->sprite = getTechnologyIcon(type.view());
    level->set("Lv", lvl);
    level->show(isActive);
    use->set(isActive ? name.text() + trans("reduce_num", lvl) : name.text());
    effect->set(isActive ? trans(effectKey, weakenedAbilityNames(pitchEffect)) : trans("no_effect"));
    amount->set(penaltyAmountText(pitchEffect));
    amount->show(isActive);
    reduction->set(isActive ? shortPenaltyText(pitchEffect) : "");
    refill<EffectSkill>(*skillArea, pitchEffect.skills);
  }
};

struct MatchCourtView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> desc{this, "desc"};
  Ui<CourtPanel> grass{this, "grass"}, weather{this, "weather"};
};

struct MatchCourtCtrl : CtrlOf<MatchCourtView> {
  void refresh() override {
    const auto [record, isHome, isNeutral] = MatchCourt.read(args);
    const CourtBuildModel grounds{isNeutral ? Value() : record};
    view->desc->set(trans(isNeutral ? "owner_neutral_court"
                          : isHome  ? "owner_home_court"
                                    : "owner_visit_court"));
    view->grass->initView(grounds.getGrassOrWeather(matchKind, "grass"),
                          isHome ? "match_effect_desc_grass2" : "match_effect_desc_grass1");
    view->weather->initView(grounds.getGrassOrWeather(matchKind, "weather"), "match_effect_desc_weather");
  }
};
SCREEN(MatchCourt, MatchCourtCtrl, "Assets/MorvaneRes/Game/UI/Scene/Court/Prefab/HomeCourtTechnology.prefab");

LABELS({"HomeCourtTechnology", "pitch and weather"}, {"HomeCourtTechnology/level", hiddenLabel},
       {"HomeCourtTechnology/amount", hiddenLabel}, {"HomeCourtTechnology/skillArea", hiddenLabel},
       {"HomeCourtTechnology/reduction", ""});

}  // namespace
}  // namespace club::grounds
