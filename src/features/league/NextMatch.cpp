#include "features/league/NextMatch.h"

#include "core/Lang.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"

namespace club::league {

void MatchSideView::initView(const Side& side) {
  const LeagueStanding standing = League().standingOf(side.club);
  const bool isOurs = findClub(side.club).isOurs;
  ClubLabel::initView(side.club);
  ownBg->show(isOurs);
  otherBg->show(!isOurs);
  rank->set(standing.exists() ? trans("league_rank", standing.position() + 1) : "");
  score->set(standing.exists() ? trans("league_score", standing.points()) : "");
  power->initPower(isOurs ? PlayerTeamsModel().getTotalPower() : side.power.num());
}

void NextMatchPage::initView(const League& season) {
  const auto [homeSide, awaySide] = sidesOf(season.nextFixture());
  title->set(trans("league_leagueLevelAndTurn", season.level(), season.roundIndex() + 1));
  home->initView(homeSide);
  away->initView(awaySide);
}

ICON_LABELS({"ownBg", ""}, {"otherBg", ""});

}  // namespace club::league
