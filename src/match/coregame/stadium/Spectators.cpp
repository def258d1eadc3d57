#include "match/coregame/stadium/Spectators.h"

#include "game/match/MatchInfoModel.h"

namespace club::match {

Spectators::Spectators(const MatchInfoModel& info, const playback::LiveMatch& live)
    : liveMatch_(live),
      isDemoMatch_(info.isDemoMatch),
      crowds_{{*this, "Home", info.getPlayerTeamData()["spectators"]},
              {*this, "Away", info.getOpponentTeamData()["spectators"]}} {
  const bool isSplit = info.getBaseInfo()["spectatorsType"].num() == 2;
  fillStands(*this, [&](std::string_view sector) -> const Crowd& {
    const bool isAway = sector == "B" || (isSplit && (sector == "A2" || sector == "C1"));
    return crowds_[isAway ? Away : Home];
  });
}

void Spectators::awake() {
  for (Crowd& crowd : crowds_) crowd.cheer();
}

void Spectators::onShootBallFlyEnd(playback::ShootResult result) {
  if (result == playback::ShootResult::Goal && !isDemoMatch_)
    onGoal(liveMatch_.shooter.isInPlayerTeam() ? Home : Away);
}

void Spectators::onGoal(Side side) {
  crowds_[side].cheer();
  crowds_[side == Home ? Away : Home].calm();
}

}  // namespace club::match
