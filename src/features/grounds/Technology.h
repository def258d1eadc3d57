// Shows a type of grass or weather, and its effect on matches.
#pragma once

#include <string>

#include "features/grounds/CourtBuildModel.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::grounds {

std::string weakenedAbilityNames(const GrassOrWeatherPenalty& effect);
std::string penaltyAmountText(const GrassOrWeatherPenalty& effect);
std::string shortPenaltyText(const GrassOrWeatherPenalty& effect);  // " -3" levels or " -3%"

struct EffectSkill : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> skillName{this, "skillName"};
  void initView(const Value& id);
};

struct EffectView : View {
  Ui<Node> skillArea{this, "skillArea"};
  Ui<Text> attrText{this, "attrText"}, amount{this, "amount"}, caption{this, "caption"};
  Ui<TerminalOnlyText> weakened{this, "weakened"};  // the whole effect in one line
  void initView(const GrassOrWeatherPenalty& effect);
};

struct TechnologyView : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> title{this, "title"};
  Ui<LevelText> level{this, "level"};
  Ui<Node> defaultArea{this, "defaultArea"};
  Ui<EffectView> effect{this, "effect"};
  void initView(const Value& type, int lvl);
};

}  // namespace club::grounds
