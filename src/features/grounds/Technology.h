// A grass or a weather as the screens show it, with what it takes from those who play in it.
#pragma once

#include <string>

#include "features/grounds/CourtBuildModel.h"
#include "tessel/View.h"

namespace club::grounds {

std::string matchKindNames(const CourtEffect& effect);  // of the skills or attributes that it weakens
std::string effectText(const CourtEffect& effect);      // by how much

struct EffectSkill : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> skillName{this, "skillName"};
  void initView(const Value& id);
};

// Skills with their pictures or a list of attributes, and the amount
struct EffectView : View {
  Ui<Node> skillArea{this, "skillArea"};
  Ui<Text> attrText{this, "attrText"}, amount{this, "amount"}, caption{this, "caption"};
  void initView(const CourtEffect& effect);
};

// The usual grass and weather have neither level nor effect.
struct TechnologyView : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> title{this, "title"}, level{this, "level"};
  Ui<Node> defaultArea{this, "defaultArea"};
  Ui<EffectView> effect{this, "effect"};
  void initView(const Value& type, int lvl);
};

}  // namespace club::grounds
