#include "features/league/NextMatch.h"

#include "core/Lang.h"
#include "game/team/PlayerTeamsModel.h"

namespace club::league {

void SideView::initView(const Value& side) {
  const Value id = side["id"], standing = League().standingOf(id);
  const bool isOwn = clubOf(id).isOwn, isPlaced = standing.isRecord();
  ClubLabel::initView(id);
  ownBg->show(isOwn);
  otherBg->show(!isOwn);
  rank->set(isPlaced ? trans("league_rank", standing["pos"].num() + 1) : "");
  score->set(isPlaced ? trans("league_score", standing["score"]) : "");
  power->initPower(isOwn ? PlayerTeamsModel().getTotalPower() : side["power"].num());
}

void NextMatchPage::initView(const League& season) {
  const auto [left, right] = sidesOf(season.next());
  title->set(trans("league_leagueLevelAndTurn", season.level(), season.round() + 1));
  home->initView(left);
  away->initView(right);
}

}  // namespace club::league
