// All matches of the league season, by round
#pragma once

#include "features/league/Look.h"
#include "tessel/control/ListView.h"

namespace club::league {

struct RoundView : View {
  Ui<Text> title{this, "title"};
  Ui<Node> content{this, "content"};
};

struct SchedulePage : View {
  Ui<ListView<RoundView>> rounds{this, "rounds", ListLayout{.view = {620, 420}, .cell = {620, 240}}};

  SchedulePage();
  void initView(const League& season);
};

}  // namespace club::league
