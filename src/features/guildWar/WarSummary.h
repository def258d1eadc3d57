// A guild's result in a whole war, with the details of each round
#pragma once

#include "features/guildWar/Battle.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"

namespace club::guildWar {

struct RoundEntry {
  Round round;
  bool isDetailsRow = false;
};

class WarSummary : public GuildBadge {
 public:
  WarSummary();
  void initView(const WarRecord& war);

 private:
  Ui<Text> title{this, "title"}, rank{this, "rank"}, tip{this, "tip"}, reward{this, "reward"};
  Ui<RankMark> place{this, "place"};
  Ui<MixedListView<RoundEntry>> rounds{this, "rounds", ListLayout{.view = {760, 360}, .cell = {760, 90}}};
  WarRecord war_;

  bool showsDetails(size_t index) const;
  void toggleDetails(size_t index);
};

}  // namespace club::guildWar
