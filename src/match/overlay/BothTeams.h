// Crests and names of both sides, as bars and boards of a match show them: the player's own on the left,
// wherever he plays.
#pragma once

#include "tessel/View.h"
#include "ui/common/CrestView.h"
#include "ui/match/MatchInfoModel.h"

namespace club::match {

struct BothTeams : View {
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};
  Ui<Text> homeName{this, "homeName"}, awayName{this, "awayName"};

  explicit BothTeams(const MatchInfoModel& info);
};

void setTeamName(Text& text, const Value& name);  // a long one is squeezed

}  // namespace club::match
