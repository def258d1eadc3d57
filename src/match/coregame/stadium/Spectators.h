// The crowd in the stands: the own fans and the visitors, each in the colours of their club. Whose side
// scores cheers, and the others sit down. "Home" are always the own fans, on any ground.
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
  const playback::LiveMatch& live_;
  const bool isDemoMatch_;
  Crowd crowds_[2];
};

}  // namespace club::match
