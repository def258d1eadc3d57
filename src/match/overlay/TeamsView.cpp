#include "match/overlay/TeamsView.h"

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/control/addPart.h"

namespace club::match {

TeamsView::TeamsView(const MatchInfoModel& info) {
  const Value playerTeam = info.getPlayerTeamData(), opponentTeam = info.getOpponentTeamData();
  homeTeamLogo->initView(playerTeam["logo"]);
  awayTeamLogo->initView(opponentTeam["logo"]);
  setTeamName(*homeName, playerTeam["teamName"]);
  setTeamName(*awayName, opponentTeam["teamName"]);
}

void setTeamName(Text& text, const Value& name) {
  constexpr double maxUnscaledBytes = 20, minScale = 0.8;
  text.setUserText(name);
  const auto length = static_cast<double>(text.text().size());
  text.scale.x = length > maxUnscaledBytes ? std::max(maxUnscaledBytes / length, minScale) : 1;
}

void nameTeamInHeading(Node& section, const Value& team) {
  const auto title = addPart<TerminalOnlyText>(section, "title");
  title->setUserText(team["teamName"]);
  title->hide();  // so that the name doesn't appear twice
}

bool isOwnMatch(const MatchInfoModel& info) {
  return !info.isReplay() || info.getPlayerTeamData()["teamName"] == PlayerInfoModel().getName();
}

std::string sideLabel(const MatchInfoModel& info, bool isPlayerTeam) {
  if (isOwnMatch(info)) return isPlayerTeam ? "ours" : "theirs";
  const bool isPlayerTeamAway = info.getBaseInfo()["home"] == Ground::Away;
  return isPlayerTeam == isPlayerTeamAway ? "away" : "home";
}

LABELS({"homeCourtTrans/title", ""}, {"awayCourtTrans/title", ""}, {"leftPanel/title", ""},
       {"rightPanel/title", ""}, {"teams/homeName", "home"}, {"teams/awayName", "visitors"});

}  // namespace club::match
