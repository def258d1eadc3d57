// The league's table, its top scorers and its top assisters
#pragma once

#include "tessel/View.h"
#include "tessel/control/ButtonGroup.h"

namespace club::league {

struct Board;

struct LeaderboardsPage : View {
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"scoreBtn", "shootBtn", "assistBtn"}};
  Ui<Node> content{this, "content"};

  LeaderboardsPage();
  void initView();

 private:
  void show(const Board& board, const Value& entries);
  Task<bool> load(const Board* board);
};

}  // namespace club::league
