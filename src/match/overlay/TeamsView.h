// The crests and names of both teams. The player's team is always on the left, even in an away match.
#pragma once

#include "game/club/CrestView.h"
#include "game/match/MatchInfoModel.h"
#include "tessel/View.h"

namespace club::match {

struct TeamsView : View {
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};
  Ui<Text> homeName{this, "homeName"}, awayName{this, "awayName"};

  explicit TeamsView(const MatchInfoModel& info);
};

void setTeamName(Text& text, const Value& name);           // squeezes long names
void nameTeamInHeading(Node& section, const Value& team);  // the name replaces the # in the section's label

}  // namespace club::match
