// Crests and names of both sides, as bars and boards of a match show them: the player's own on the left,
// wherever he plays.
#pragma once

#include "game/club/CrestView.h"
#include "game/match/MatchInfoModel.h"
#include "tessel/View.h"

namespace club::match {

struct BothTeams : View {
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};
  Ui<Text> homeName{this, "homeName"}, awayName{this, "awayName"};

  explicit BothTeams(const MatchInfoModel& info);
};

void setTeamName(Text& text, const Value& name);  // a long one is squeezed

}  // namespace club::match
