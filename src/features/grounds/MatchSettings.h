// Each kind of match has its grass and weather, which the club chooses among those that it has developed.
#pragma once

#include "features/grounds/Technology.h"
#include "tessel/control/ListView.h"

namespace club::grounds {

// One kind of match: what it is played on and in, each with a button to choose another
struct SettingBar : View {
  Ui<Text> title{this, "title"};
  Ui<TechnologyView> grass{this, "grass"}, weather{this, "weather"};
  Ui<VmButton> btnGrass{this, "btnGrass"}, btnWeather{this, "btnWeather"};
  void initView(const Value& kind);
};
struct SettingList : ListView<SettingBar> {
  SettingList() : ListView({.view = {1000, 560}, .cell = {1000, 180}}) {}
  void initView(const Value& kinds) { items().empty() ? refresh(kinds) : refillAll(); }
};

Value matchKinds();  // all of them

}  // namespace club::grounds
