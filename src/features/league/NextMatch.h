// The next league match, with both clubs' positions and strengths
#pragma once

#include "features/league/Look.h"
#include "game/card/PowerCounter.h"

namespace club::league {

struct MatchSideView : ClubLabel {
  Ui<Node> ownBg{this, "ownBg"}, otherBg{this, "otherBg"};
  Ui<Text> rank{this, "rank"}, score{this, "score"};
  Ui<PowerCounter> power{this, "power", 7};

  void initView(const Side& side);
};

struct NextMatchPage : View {
  Ui<Text> title{this, "title"};
  Ui<MatchSideView> home{this, "home"}, away{this, "away"};

  void initView(const League& season);
};

}  // namespace club::league
