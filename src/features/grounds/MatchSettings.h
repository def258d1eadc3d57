// Lists matches with their grass and weather, which the player can change.
#pragma once

#include "features/grounds/Technology.h"
#include "tessel/control/ListView.h"

namespace club::grounds {

struct SettingBar : View {
  Ui<Text> title{this, "title"};
  Ui<TechnologyView> grass{this, "grass"}, weather{this, "weather"};
  Ui<VmButton> btnGrass{this, "btnGrass"}, btnWeather{this, "btnWeather"};
  void initView(const Value& kind);
};
struct MatchSettingList : ListView<SettingBar> {
  MatchSettingList() : ListView({.view = {1000, 560}, .cell = {1000, 180}}) {}
};

}  // namespace club::grounds
