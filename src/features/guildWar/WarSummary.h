// A war that is over: the guild's place, and how each round went. A touch on a round shows more of it.
#pragma once

#include "features/guildWar/Battle.h"
#include "tessel/control/ListView.h"
#include "tessel/control/PlaceMark.h"

namespace club::guildWar {

struct RoundEntry {
  Round round;
  bool isDetail = false;  // the row below it, with all that is known
};

class WarSummary : public GuildBadge {
 public:
  WarSummary();
  void initView(const WarRecord& war);  // with its `reward`: {rank, level}

 private:
  Ui<Text> title{this, "title"}, rank{this, "rank"}, tip{this, "tip"}, reward{this, "reward"};
  Ui<PlaceMark> place{this, "place"};
  Ui<MixedListView<RoundEntry>> rounds{this, "rounds", Cells{.view = {760, 360}, .cell = {760, 90}}};
  WarRecord war_;

  void unfold(size_t at);
};

}  // namespace club::guildWar
