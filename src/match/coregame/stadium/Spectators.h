// The fans of both clubs. `Home` means the player's fans, even in an away match.
#pragma once

#include "game/looks/Crowd.h"
#include "host/View.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"

namespace club::match {

class MatchInfoModel;

class Spectators final : public View, public playback::MatchListener {
 public:
  enum Side { Home, Away };

  Spectators(const MatchInfoModel& info, const playback::LiveMatch& live);

  void onGoal(Side side);

  void awake() override;
  void onShootBallFlyEnd(playback::ShootResult result) override;

 private:
  const playback::LiveMatch& liveMatch_;
  const bool isDemoMatch_;
  Crowd crowds_[2];
};

}  // namespace club::match
