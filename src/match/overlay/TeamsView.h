// The crests and names of both teams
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

void setTeamName(Text& text, const Value& name);
void nameTeamInHeading(Node& section, const Value& team);  // replaces the # in the label of `section`

// A replay can show two other clubs.
bool isOwnMatch(const MatchInfoModel& info);
std::string sideLabel(const MatchInfoModel& info, bool isPlayerTeam);  // "ours", "theirs", "home" or "away"

}  // namespace club::match
