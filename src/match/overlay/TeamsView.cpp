#include "match/overlay/TeamsView.h"

#include <algorithm>

namespace club::match {

TeamsView::TeamsView(const MatchInfoModel& info) {
  const Value own = info.getPlayerTeamData(), other = info.getOpponentTeamData();
  homeTeamLogo->initView(own["logo"]);
  awayTeamLogo->initView(other["logo"]);
  setTeamName(*homeName, own["teamName"]);
  setTeamName(*awayName, other["teamName"]);
}

void setTeamName(Text& text, const Value& name) {
  // Names longer than this (in bytes) are squeezed, but never below a scale of `narrowest`.
  constexpr double longestFittingName = 20, narrowest = 0.8;
  text.setUserText(name);
  const auto length = static_cast<double>(text.text().size());
  text.scale.x = length > longestFittingName ? std::max(longestFittingName / length, narrowest) : 1;
}

}  // namespace club::match
